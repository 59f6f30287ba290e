using System.Numerics;

namespace Vantro.Orvex.Tutorial;

/// <summary>Something that the tutorial can point at. It is known by its id while it can be seen, and says where it is.</summary>
public abstract class TutorialComponentBase : Behaviour, IHashable, IReactiveObservable, IMaskSettings
{
    public static class DirtyFlagConsts
    {
        public const int VISIBILITY = 2;
        public const int MASK_PARAMS = 4;
    }

    const int NoHash = -1;

    /// <summary>Shorter steps can't be seen.</summary>
    const float SquaredStep = 1e-10f;

    static readonly Vector2 Nowhere = new(-1);

    [Stored] protected string _tutorialId = "";
    [Stored(Optional = true)] protected TutorialMaskSettings? _maskSettings;

    int _tutorialIdHashed = NoHash;
    bool _initialised;
    Vector3 _cachedPosition;
    Vector3 _cachedScale;
    (MaskShape Shape, Vector2 Position, Vector2 Size, Vector2 Tooltip, TooltipAnchor Anchor) _cachedMask;

    public DirtyFlagsObservable DirtyFlagsObservable { get; } = new(false);

    /// <summary>The lock that its button raises.</summary>
    public TutorialManager.AsynchronousData? AsyncData { get; protected set; }
    public bool HasAsyncData => AsyncData != null;

    /// <summary>The tutorial shows it now.</summary>
    public bool IsInFocus { get; set; }

    /// <summary>What the template called it.</summary>
    public string StartingId { get; private set; } = "";
    public int TutorialIdHashed => _tutorialIdHashed;

    public string TutorialId
    {
        get => _tutorialId;
        set
        {
            if (_tutorialId == value)
                return;
            _tutorialId = value;
            UpdateHashes();
            if (Tutorial != null)
                Tutorial.ReevaluateComponent(this);
        }
    }

    public TutorialMaskSettings? MaskSettings { get => _maskSettings; set => _maskSettings = value; }
    public MaskShape Shape => _maskSettings == null ? MaskShape.Invalid : _maskSettings.Shape;
    public Vector2 PositionOffset => _maskSettings == null ? Nowhere : _maskSettings.PositionOffset;
    public Vector2 SizeOffset => _maskSettings == null ? Nowhere : _maskSettings.SizeOffset;
    public TooltipAnchor Anchor => _maskSettings == null ? TooltipAnchor.Undefined : _maskSettings.Anchor;
    public Vector2 TooltipPositionOffset => _maskSettings == null ? Nowhere : _maskSettings.TooltipPositionOffset;

    /// <summary>Whether the target stands on a panel that may still be on its way in.</summary>
    public abstract bool WaitUntilVisible { get; }
    public abstract bool Visible { get; }

    /// <summary>False for a button that is off, or below something else.</summary>
    public virtual bool TakesTaps => true;
    static TutorialManager? Tutorial => Hub.TutorialManager;

    /// <summary>Pixels of the screen, like its place.</summary>
    public abstract Vector2 GetSize();
    public abstract Vector2 GetCenter();
    public abstract Vector2 GetTooltipPos();

    /// <summary>What stays bright, in pixels.</summary>
    public virtual Rect GetBrightArea() => new(GetCenter() - GetSize() / 2, GetSize());

    public abstract void WillRegister();
    public abstract void WillUnregister();

    protected override void OnCreated()
    {
        StartingId = _tutorialId;
        UpdateHashes();
    }

    protected override void OnStarted()
    {
        if (Tutorial != null)
            Register();
        _initialised = true;
    }

    protected override void OnEnabled()
    {
        if (_initialised)
            Register();
    }

    protected override void OnDisabled()
    {
        WillUnregister();
        if (Tutorial != null)
            Tutorial.DeregisterTutorialObject(this);
        IsInFocus = false;
    }

    public void UpdateHashes() => _tutorialIdHashed = string.IsNullOrEmpty(_tutorialId) ? NoHash : MurMurHash3.Hash(_tutorialId);

    /// <summary>Tells when its place or its mask has changed. Only what is in focus is asked, each frame: a map has thousands of targets.</summary>
    /// <param name="force">In any case.</param>
    public void Tick(bool force)
    {
        if (force)
        {
            DirtyFlagsObservable.SetFlag(DirtyFlagsObservable.AllFlags);
            DirtyFlagsObservable.TriggerReactiveEvent();
            return;
        }

        var (position, scale, mask) = (Transform.Position, Transform.WorldScale, (Shape, PositionOffset, SizeOffset, TooltipPositionOffset, Anchor));
        if (IsOther(position, _cachedPosition) || IsOther(scale, _cachedScale) || mask != _cachedMask)
            DirtyFlagsObservable.SetFlag(DirtyFlagConsts.MASK_PARAMS);
        (_cachedPosition, _cachedScale, _cachedMask) = (position, scale, mask);
        DirtyFlagsObservable.TriggerReactiveEvent();

        static bool IsOther(Vector3 a, Vector3 b) => Vector3.DistanceSquared(a, b) >= SquaredStep;
    }

    void Register()
    {
        if (!IsActiveAndEnabled || Tutorial == null)
            return;
        WillRegister();
        Tutorial.RegisterTutorialObject(this);
    }
}
