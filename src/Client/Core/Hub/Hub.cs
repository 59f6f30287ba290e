using Vantro.Client.JsonDeserialization;
using Vantro.Engine;
using Vantro.Networking.Core;

namespace Vantro.Client.Core;

/// <summary>
/// Where every part of the client finds the services of the whole process. They are made once, at the start; a reload
/// resets them in place.
/// </summary>
public static class Hub
{
    static bool initializing;

    public static bool Initialized { get; private set; }

    public static Model Model { get; private set; }
    public static HubGameObject HubGameObject { get; private set; }
    public static OrvexApp App { get; private set; }
    public static ICoroutine Coroutine { get; private set; }
    public static Behaviour CoroutineMonoBehaviour { get; private set; }
    public static User User { get; private set; }
    public static Events Events { get; private set; }

    /// <summary>Makes the services. Each may rely on those before it.</summary>
    public static void Init()
    {
        if (initializing)
        {
            Debug.LogError("HUB is already initialized!");
            return;
        }

        initializing = true;
        GeneratedJSONDeserializer.Init();
        Model = new Model();
        Model.LoadConfigs();
        HubGameObject = new HubGameObject();
        App = new OrvexApp();
        CoroutineMonoBehaviour = HubGameObject.AddComponent<HubCoroutine>();
        Coroutine = (ICoroutine)CoroutineMonoBehaviour;
        User = new User();
        Events = new Events();
        Initialized = true;
    }

    /// <summary>None once the host has been destroyed, when the application ends.</summary>
    public static ICoroutine SafeGetCoroutine() => Alive.IsAlive(Coroutine) ? Coroutine : null;
}
