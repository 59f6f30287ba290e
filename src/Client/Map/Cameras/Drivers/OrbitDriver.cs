/*
 * Drags become changes of elevation and rotation, pinches changes of radius, and each waits in a
 * field until its property is read. OnEnabled registers with the frame provider for the chosen
 * parameters, while AddReconizer separately lets in the gestures these parameters need. A drag is
 * judged where the fingers land and again as it moves; its end clears what nobody has taken. Both
 * gestures share _touchActive, so the end of either one ends Controlled.
 */
namespace Vantro.Client.CameraController;

/// <summary>One finger turns and tilts an orbit, two bring it nearer.</summary>
public class OrbitDriver : FrameProviderDriver
{
    const float MinimumPan = 0.5f;

    [Stored] OrbitControlParameter _controlParameters;
    [Stored] float _multiplier = 1;
    [Stored] int _panTouches = 1;

    /// <summary>A factor whose sign says which way is nearer.</summary>
    [Stored] float _pinchMultiplier = 1;
    [Stored] bool _ignoreClicksOnUI;
    [Stored] UIFrame _viewportFrame = UIFrame.Main;

    readonly PinchRecognizer _pinchRecognizer = new();
    /// <summary>
    /// Built on first use because it needs _panTouches, which a field initializer can't read.
    /// Changing that field later doesn't change the recognizer.
    /// </summary>
    PanRecognizer PanRecognizer => field ??= new PanRecognizer(MinimumPan) { MinTouches = _panTouches, MaxTouches = _panTouches };
    float _elevationDelta;
    float _rotationDelta;
    float _rollDelta;
    float _zoomDelta;
    bool _isCurrentPanIgnored;

    /// <summary>Whether any orbit may be turned now.</summary>
    public static new bool Enabled { get; set; } = true;

    public override bool Interactable
    {
        get => _interactable;
        set
        {
            _interactable = value;
            _elevationDelta = _rotationDelta = _rollDelta = _zoomDelta = 0;
            // Setting true leaves a gesture under way as it is; setting false ends it without a
            // completion event.
            _touchActive &= value;
        }
    }

    public bool IgnoreClicksOnUi { get => _ignoreClicksOnUI; set => _ignoreClicksOnUI = value; }

    // Each movement is handed out once.
    public float ElevationDelta => Take(ref _elevationDelta);
    public float RotationDelta => Take(ref _rotationDelta);
    public float RadiusDelta => Take(ref _zoomDelta);
    public float RollDelta => _rollDelta;

    /// <summary>
    /// One of the two flags is enough to listen for drags.
    /// </summary>
    bool Turns => (_controlParameters & (OrbitControlParameter.ElevationAngle | OrbitControlParameter.RotationAngle)) != 0;
    bool Zooms => (_controlParameters & OrbitControlParameter.Radius) != 0;
    bool MayMove => IsActiveAndEnabled && Interactable && Enabled;

    public override void AddReconizer()
    {
        if (_frameProvider == null)
        {
            // Needs base, because the static Enabled of this class hides the component's own and
            // would stop every orbit.
            base.Enabled = false;
            return;
        }

        if (Turns)
            Gestures.Add(PanRecognizer);
        if (Zooms)
            Gestures.Add(_pinchRecognizer);
    }

    public override void RemoveRecognizer()
    {
        Gestures.Remove(PanRecognizer);
        Gestures.Remove(_pinchRecognizer);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        PanRecognizer.AddValidator(RaycastTouchValidator.IsFTUERaycastValid);
        PanRecognizer.FingersDown += OnFingersDown;
        PanRecognizer.Recognized += OnPan;
        PanRecognizer.Completed += OnPanCompleted;
        _pinchRecognizer.Recognized += OnPinch;
        _pinchRecognizer.Completed += OnPinchCompleted;
    }

    protected override void OnEnabled()
    {
        if (_frameProvider == null)
            return;

        _frameProvider.RegisterDriver(this, _controlParameters);
        // The boundary is in shares of the screen and is scaled to the units of the gestures. With
        // a screen 1200 wide, a scale of 2 and a left edge at 0.25, it begins at 0.25 * 600 = 150.
        var area = _frameProvider.Constraint == null ? new Rect(0, 0, 1, 1) : _frameProvider.Constraint.ViewportBoundaryRect;
        var screen = Screen.Size / Gestures.Scale;
        PanRecognizer.Boundary = new Rect(area.Min * screen, area.Size * screen);
    }

    protected override void OnDisabled()
    {
        _touchActive = false;
        if (_frameProvider != null)
            _frameProvider.ReleaseDriver(this, _controlParameters);
    }

    protected override void OnDestroyed() => RemoveRecognizer();

    static float Take(ref float delta)
    {
        var taken = delta;
        delta = 0;
        return taken;
    }

    /// <summary>
    /// Decided only where the fingers land, so a drag that begins outside the frame stays ignored
    /// when it moves into it.
    /// </summary>
    void OnFingersDown(PanRecognizer pan) => _isCurrentPanIgnored = !ScreenManager.IsScreenPositionOverUiFrame(pan.Position, _viewportFrame);

    void OnPan(PanRecognizer pan)
    {
        // The test of the start position counts only until _touchActive is set; after that the
        // drag goes on without it.
        if (!MayMove || _isCurrentPanIgnored || _ignoreClicksOnUI && !_touchActive && !RaycastTouchValidator.RayCastBlockersNotValid(pan.StartPosition))
            return;

        _touchActive = true;
        // Overwrites what hasn't been taken. With a multiplier of 1, a translation of (30, 60)
        // gives an elevation of -2 and a rotation of 1.
        _elevationDelta = -pan.Translation.Y * _multiplier * StepTime;
        _rotationDelta = pan.Translation.X * _multiplier * StepTime;
        TriggerDidStartDragEvent();
    }

    void OnPanCompleted(PanRecognizer pan)
    {
        // Comes before the check, so that the mark doesn't outlast its drag when the driver is
        // inactive.
        _isCurrentPanIgnored = false;
        // Doesn't ask the static Enabled, so a drag can still end after all orbits have been
        // switched off.
        if (!IsActiveAndEnabled || !Interactable)
            return;

        _touchActive = false;
        _elevationDelta = _rotationDelta = 0;
        TriggerDidCompleteDragEvent();
    }

    void OnPinch(PinchRecognizer pinch)
    {
        if (!MayMove)
            return;

        _touchActive = true;
        _zoomDelta = pinch.ScaleDelta * _pinchMultiplier * StepTime;
        TriggerDidStartDragEvent();
    }

    void OnPinchCompleted(PinchRecognizer pinch)
    {
        if (!IsActiveAndEnabled || !Interactable)
            return;

        _zoomDelta = 0;
        _touchActive = false;
        TriggerDidCompleteDragEvent();
    }
}
