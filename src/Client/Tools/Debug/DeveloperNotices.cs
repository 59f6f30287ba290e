#if DEBUG
using System;
using Newtonsoft.Json.Linq;

namespace Vantro.Client.Tools;

/// <summary>Queues the notifications that a developer asks for with "./play ctl notify", as a feature would.</summary>
public class DeveloperNotices
{
    const string Target = "developer:notify";
    const int Category = -1;

    public DeveloperNotices() => LifecycleManagerEvents.GameSessionStartedEvent += Listen;

    static void Listen()
    {
        if (Hub.App.GameServerInitialized)
            Hub.App.GameServer.Services.GetService<RealtimeService>()?.RegisterDataByTargetListener(Target, Queue);
    }

    static void Queue(RealtimeDataPayload data)
    {
        var asked = JObject.Parse(data.Data);
        Hub.PushNotificationManager.EnqueueLocalNotification((string?)asked["text"] ?? "", (int)asked["seconds"]!, Guid.NewGuid().ToString(), Category);
    }
}
#endif
