using System;
using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>A beam: it stands at its source, and stretches to its target as long as it lasts.</summary>
public class LancorTracker : Behaviour
{
    /// <summary>An animation whose clip lasts a second.</summary>
    [Stored] Animator _animation;
    [Stored] Renderer _topLayerRenderer;
    [Stored] Renderer _bottomLayerRenderer;

    /// <summary>Has the length <see cref="IdleLength"/> while its z scale is 1.</summary>
    [Stored] public Transform LancorEffectTransform;
    [Stored] public float IdleLength = 1;

    IBattleTarget? _target;
    float _animationDuration = 1;
    float _duration;
    float _hitTime;
    float _widthScale = 1;
    double _startTime;
    Material? _originalBottomLayerMaterial;
    Material? _originalTopLayerMaterial;
    bool _hitTriggered;

    /// <summary>Called once for each start.</summary>
    public Action? LancorHitCallback { get; set; }

    /// <summary>Called in each frame from the end on, until somebody switches the beam off.</summary>
    public Action? LancorEndedCallback { get; set; }

    public void Initialize(IBattleTarget target, WeaponTier.LancorSettings settings)
    {
        _target = target;
        (_duration, _hitTime, _animationDuration, _widthScale) = (settings.BeamDuration, settings.HitTime, settings.AnimationDuration, settings.WidthScale);
        _hitTriggered = false;
        SetUpAnimationandStartTime();
    }

    /// <summary>Shows it from now on.</summary>
    public void SetSettings(LancorMaterialSettings? settings)
    {
        _topLayerRenderer.Enabled = _bottomLayerRenderer.Enabled = true;
        if (settings == null)
            return;
        _bottomLayerRenderer.SharedMaterial = settings.BottomLayerMaterial;
        _topLayerRenderer.SharedMaterial = settings.TopLayerMaterial;
    }

    public void ClearTarget()
    {
        (_hitTriggered, _target) = (false, null);
        (_bottomLayerRenderer.SharedMaterial, _topLayerRenderer.SharedMaterial) = (_originalBottomLayerMaterial, _originalTopLayerMaterial);
    }

    /// <summary>Plays the animation once, from the beginning, as a beam is used again and again.</summary>
    public void SetUpAnimationandStartTime()
    {
        _startTime = Clock.Time;
        _animation.Play(_animation.GetCurrentState(0).NameHash);
        _animation.Speed = 1 / Math.Max(_animationDuration, 0.01f);
    }

    protected override void OnCreated()
    {
        (_originalBottomLayerMaterial, _originalTopLayerMaterial) = (_bottomLayerRenderer.SharedMaterial, _topLayerRenderer.SharedMaterial);
        HideLayers();
    }

    protected override void OnEnabled() => SetUpAnimationandStartTime();

    protected override void OnDisabled() => HideLayers();

    protected override void OnLateUpdate()
    {
        var elapsed = Clock.Time - _startTime;
        if (elapsed > _duration)
            LancorEndedCallback?.Invoke();
        if (_target is not { IsAlive: true })
            return;

        var way = _target.Position - LancorEffectTransform.Position;
        if (way != Vector3.Zero)
            Transform.Rotation = Turns.Look(Vectors.Unit(way));
        var length = way.Length() / (IdleLength * Transform.WorldScale.Z);
        _topLayerRenderer.Values.SetFloat("_XScale", length);
        LancorEffectTransform.LocalScale = new Vector3(Transform.LocalScale.X * _widthScale, Transform.LocalScale.Y, length);

        if (_hitTriggered || elapsed <= _hitTime || LancorHitCallback == null)
            return;
        _hitTriggered = true;
        LancorHitCallback();
    }

    void HideLayers() => _topLayerRenderer.Enabled = _bottomLayerRenderer.Enabled = false;
}
