namespace Halvane.Tessaro;

/// <summary>Holds what records, follows and reports tests, over all scenes of the game.</summary>
public sealed class AutomationRunner : Behaviour
{
    static AutomationRunner? _instance;

    [Stored] TessaroRecorder _recorder;
    [Stored] TessaroTestRunner _testRunner;
    [Stored] TessaroUserFeedback _feedback;

    /// <summary>Seen only during a run.</summary>
    [Stored] FrameSynchMarkerVisual _frameSynchMarker;

    public TessaroRecorder Recorder => _recorder;
    public TessaroTestRunner TestRunner => _testRunner;
    public TessaroUserFeedback Feedback => _feedback;

    /// <summary>Made when somebody first asks for it.</summary>
    public static AutomationRunner Instantiate()
    {
        if (_instance == null)
        {
            var overlay = Instantiate(PackagedResources.Require<SceneObject>("AutomationRunner"));
            overlay.KeepAcrossScenes();
            _instance = overlay.GetComponent<AutomationRunner>();
        }

        return _instance!;
    }

    protected override void OnUpdate() => _frameSynchMarker.SceneObject.SetActive(_testRunner.IsRunning);
}
