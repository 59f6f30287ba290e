/*
 * Receives what happens to system dialogs and passes each payload unchanged to
 * InAppMessagingPackage.SystemDialogInternalApi, which must be set before the first event comes
 * in. One scene object carries it: Instantiate makes it when none is alive, and OnCreated turns
 * further ones away.
 */
namespace Halvane.InAppMessaging;

/// <summary>What the system's layer tells about dialogs. It names this object and its methods.</summary>
public class SystemDialogNativeProxy : Behaviour
{
    static SystemDialogNativeProxy? _instance;

    public static SystemDialogNativeProxy Instance
    {
        get
        {
            Instantiate();
            return _instance!;
        }
    }

    public static void Instantiate()
    {
        // A reference that is set but no longer alive also leads to a new object. The object is
        // named after the class, so renaming the class changes the name it is called by.
        if (!Alive.IsAlive(_instance))
            _instance = new SceneObject(nameof(SystemDialogNativeProxy)).AddComponent<SystemDialogNativeProxy>();
    }

    public void OnSystemDialogDisplay(string payload) => InAppMessagingPackage.SystemDialogInternalApi!.OnSystemDialogDisplay(payload);
    public void OnSystemDialogPositiveAction(string payload) => InAppMessagingPackage.SystemDialogInternalApi!.OnSystemDialogPositiveAction(payload);
    public void OnSystemDialogNegativeAction(string payload) => InAppMessagingPackage.SystemDialogInternalApi!.OnSystemDialogNegativeAction(payload);

    /// <summary>A press of which nobody says on what counts as a yes.</summary>
    public void OnSystemDialogAction(string payload) => InAppMessagingPackage.SystemDialogInternalApi!.OnSystemDialogAction(payload, true);

    protected override void OnCreated()
    {
        if (Alive.IsAlive(_instance) && _instance != this)
        {
            ZRLogger.LogError("Another SystemDialogNativeProxy instance was created. Check this to avoid issues.");
            // Takes the newcomer away and returns before _instance is touched, so the first one
            // stays in charge.
            Destroy(SceneObject);
            return;
        }

        _instance = this;
        SceneObject.KeepAcrossScenes();
    }
}
