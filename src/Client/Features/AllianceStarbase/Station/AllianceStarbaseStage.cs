namespace Vantro.Orvex.Alliances;

/// <summary>Where the common station stands to be looked at: in the scene of the player's own one, which makes room for it.</summary>
public class AllianceStarbaseStage : Behaviour
{
    [Stored] ASBStationInstance[] _stations = [];
    [Stored] FrameProvider _userView;

    /// <summary>The view from afar, where the camera comes from at the first look.</summary>
    [Stored] FrameProvider _arrivalView;

    /// <summary>Aside, on the way to the part before and to the next one.</summary>
    [Stored] FrameProvider _leftView;
    [Stored] FrameProvider _rightView;
    [Stored] Transition _flight;

    /// <summary>Seconds that the fade takes.</summary>
    [Stored] float _fadeDuration = 0.3f;

    /// <summary>The parts of the station, in their order.</summary>
    public ASBStationInstance[] Stations => _stations;
    public FrameProvider UserView => _userView;
    public FrameProvider ArrivalView => _arrivalView;
    public FrameProvider LeftView => _leftView;
    public FrameProvider RightView => _rightView;
    public Transition Flight => _flight;
    public float FadeDuration => _fadeDuration;

    protected override void OnCreated() => AllianceStarbaseManager.Instance.SetStage(this);

    protected override void OnDestroyed()
    {
        var manager = AllianceStarbaseManager.Instance;
        if (manager != null && manager.Stage == this)
            manager.SetStage(null);
    }
}
