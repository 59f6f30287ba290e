/// <summary>A component with one instance, taken from the scene or made when it is first asked for.</summary>
public abstract class MonoSingleton<T> : MonoSingleton where T : MonoSingleton<T>, new()
{
    static T? s_instance;
    static bool s_isInitialized;

    /// <summary>Not any more when it has gone with its scene, or whoever asks would bring it back.</summary>
    public static bool Initialized => s_isInitialized && s_instance != null;

    public static T Instance
    {
        get
        {
            if (s_instance == null)
                s_instance = Scenes.FindAny<T>();
            if (s_instance == null)
                s_instance = new SceneObject(typeof(T).ToString()).AddComponent<T>();
            return s_instance;
        }
    }

    /// <summary>The set-up. A second instance runs it too, but is switched off.</summary>
    protected virtual void Initialize()
    {
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        if (s_instance == null)
            s_instance = (T)this;
        else if (s_instance != this)
            SceneObject.SetActive(false);

        s_isInitialized = true;
        Initialize();
        Listen();
    }

    protected override void OnEnabled()
    {
        if (s_instance != this)
            SceneObject.SetActive(false);
    }

    protected override void OnQuit()
    {
        base.OnQuit();
        s_isInitialized = false;
        s_instance = null;
    }
}
