namespace Vantro.Client.Tools;

/// <summary>
/// Three buttons over the game, which the keys 1, 2 and 3 press as well: count all objects, count them again, and show or hide what has grown between.
/// Hiding it also writes it into the folder "Leaks".
/// </summary>
public class InstatiationComparer : Behaviour
{
    [Stored] Label _text;
    [Stored] SceneObject _reportRootGO;
    [Stored] Label _snapshotButtonA;
    [Stored] Label _snapshotButtonB;
    [Stored] string _snapshotButtonAText = "Capture A";
    [Stored] string _snapshotButtonBText = "Capture B";

    readonly KestraObjectInstantiationComparer _comparer = new();
    readonly DiskAccessor _leakDetection = new("Leaks");
    bool _capturedA;
    bool _capturedB;
    int _firstSession;
    int _secondSession;

    protected override void OnStarted()
    {
        _reportRootGO.SetActive(false);
        ShowCaptured();
    }

    protected override void OnUpdate()
    {
        if (ScreenManager.IsInputFocused)
            return;

        if (Keyboard.WentUp(Key.Digit1))
            CaptureA();
        if (Keyboard.WentUp(Key.Digit2))
            CaptureB();
        if (Keyboard.WentUp(Key.Digit3))
            ToggleResults();
    }

    public void CaptureA()
    {
        _comparer.SnapshotA();
        _text.Text = "";
        (_capturedA, _capturedB, _firstSession) = (true, false, Hub.App.SessionCount);
        ShowCaptured();
    }

    public void CaptureB()
    {
        _comparer.SnapshotB();
        _text.Text = _comparer.GetResultsAsText(-1);
        (_capturedB, _secondSession) = (true, Hub.App.SessionCount);
        ShowCaptured();
    }

    public void ToggleResults()
    {
        _reportRootGO.SetActive(!_reportRootGO.ActiveSelf);
        var time = Clock.Source.GetLocalNow();
        _leakDetection.WriteToDisk(_text.Text, $"{(int)time.TimeOfDay.TotalMinutes}_{_firstSession}_{_secondSession}");
        (_capturedA, _capturedB, _firstSession, _secondSession) = (false, false, 0, 0);
        ShowCaptured();
    }

    void ShowCaptured()
    {
        _snapshotButtonA.Text = $"{_snapshotButtonAText}\n{_capturedA}";
        _snapshotButtonB.Text = $"{_snapshotButtonBText}\n{_capturedB}";
    }
}
