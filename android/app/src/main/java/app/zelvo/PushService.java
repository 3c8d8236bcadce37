package app.zelvo;

import android.app.ActivityManager;
import android.app.ActivityManager.RunningAppProcessInfo;
import android.app.KeyguardManager;
import android.app.NotificationChannel;
import android.app.NotificationManager;
import android.app.PendingIntent;
import android.content.Intent;
import androidx.annotation.NonNull;
import androidx.core.app.NotificationCompat;
import com.google.firebase.messaging.RemoteMessage;
import io.capawesome.capacitorjs.plugins.firebase.messaging.MessagingService;
import java.util.Map;
import org.json.JSONException;
import org.json.JSONObject;

/**
 * Shows pushes that bring data only, as those of the chat do: while nobody looks at the app, neither the system nor the
 * plugin would. The app itself shows what comes while it is in front.
 */
public class PushService extends MessagingService {

    private static final String CHANNEL = "messages";

    @Override
    public void onMessageReceived(@NonNull RemoteMessage message) {
        if (isInFront() || message.getNotification() != null) super.onMessageReceived(message);
        else show(message);
    }

    private boolean isInFront() {
        RunningAppProcessInfo process = new RunningAppProcessInfo();
        ActivityManager.getMyMemoryState(process);
        boolean isLocked = getSystemService(KeyguardManager.class).isKeyguardLocked();
        return process.importance == RunningAppProcessInfo.IMPORTANCE_FOREGROUND && !isLocked;
    }

    private void show(RemoteMessage message) {
        Map<String, String> data = message.getData();
        JSONObject chat = read(data.get("sendbird"));
        String title = first(data.get("title"), chat.optString("push_title"), getString(R.string.app_name));
        String text = first(data.get("body"), data.get("message"), chat.optString("message"));
        if (text.isEmpty()) return;

        NotificationManager notifications = getSystemService(NotificationManager.class);
        notifications.createNotificationChannel(
            new NotificationChannel(CHANNEL, getString(R.string.messages), NotificationManager.IMPORTANCE_HIGH)
        );
        int number = String.valueOf(message.getMessageId()).hashCode();
        notifications.notify(
            number,
            new NotificationCompat.Builder(this, CHANNEL)
                .setSmallIcon(R.drawable.ic_push)
                .setColor(getColor(R.color.brand))
                .setContentTitle(title)
                .setContentText(text)
                .setStyle(new NotificationCompat.BigTextStyle().bigText(text))
                .setContentIntent(PendingIntent.getActivity(this, number, opening(message), PendingIntent.FLAG_IMMUTABLE))
                .setAutoCancel(true)
                .build()
        );
    }

    /** The plugin knows a tapped push by its id, and hands its data to the app. */
    private Intent opening(RemoteMessage message) {
        Intent intent = new Intent(this, MainActivity.class).addFlags(Intent.FLAG_ACTIVITY_NEW_TASK);
        for (Map.Entry<String, String> entry : message.getData().entrySet()) intent.putExtra(entry.getKey(), entry.getValue());
        return intent.putExtra("google.message_id", String.valueOf(message.getMessageId()));
    }

    private static JSONObject read(String text) {
        try {
            return new JSONObject(text == null ? "{}" : text);
        } catch (JSONException failure) {
            return new JSONObject();
        }
    }

    private static String first(String... texts) {
        for (String text : texts) if (text != null && !text.isEmpty()) return text;
        return "";
    }
}
