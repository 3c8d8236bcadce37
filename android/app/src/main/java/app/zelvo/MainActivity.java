package app.zelvo;

import android.content.Intent;
import android.os.Bundle;
import androidx.activity.EdgeToEdge;
import com.getcapacitor.BridgeActivity;

public class MainActivity extends BridgeActivity {

    @Override
    protected void onCreate(Bundle savedInstanceState) {
        // From the list of recent apps the system hands over once more the push or link that first started the app.
        boolean isReturning =
            savedInstanceState != null || (getIntent().getFlags() & Intent.FLAG_ACTIVITY_LAUNCHED_FROM_HISTORY) != 0;
        if (isReturning) setIntent(new Intent());
        super.onCreate(savedInstanceState);
        EdgeToEdge.enable(this);
    }
}
