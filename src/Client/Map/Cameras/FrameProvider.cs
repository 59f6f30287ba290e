using System;

namespace Vantro.Client.CameraController;

/// <summary>Knows where a camera should be. Whoever films its view updates it in each frame.</summary>
public abstract class FrameProvider : Behaviour
{
    [Stored(Optional = true)] FrameProviderTag? _tag;
    [Stored(Optional = true)] Effect?[] _cameraEffects = [];

    EditableCameraFrame _effectCameraFrame = new();
    Effect?[]? _currentCameraEffects;
    bool _frameProviderInUse;

    public event Action<FrameProvider, ResetMethod>? DidCompleteResetEvent;

    public abstract UpdateType UpdateType { get; }
    public abstract bool Completed { get; }

    /// <summary>What the camera of the scenes films.</summary>
    public abstract CameraFrame? PrimaryCameraFrame { get; }

    /// <summary>The frame for other cameras, as those of previews.</summary>
    public abstract CameraFrame? SecondaryCameraFrame { get; }

    /// <summary>Set while the camera of the scenes films this view.</summary>
    public virtual bool FrameProviderInUse { get => _frameProviderInUse; set => _frameProviderInUse = value; }

    /// <summary>The authored ones until others are set; null brings them back.</summary>
    public Effect?[] CameraEffects { get => _currentCameraEffects ?? _cameraEffects; set => _currentCameraEffects = value; }

    public bool HasEffects => CameraEffects.Length > 0;

    /// <summary>What the effects add to the frame.</summary>
    public CameraFrame EffectCameraFrame => _effectCameraFrame;

    public bool CompareTag(FrameProviderTag? tag) => _tag != null && tag != null && _tag.Hash == tag.Hash;

    public virtual void ResetProvider(ResetMethod method)
    {
        _effectCameraFrame.Zero();
        _currentCameraEffects = null;
        RaiseResetCompleted(method);
    }

    public virtual void UpdateProvider(Camera? primaryCamera)
    {
        UpdateInputData(primaryCamera);
        UpdateEffects(EffectPass.PreUpdate, primaryCamera);
        UpdateConstrains(primaryCamera);
        UpdateCameraFrame(primaryCamera);
        UpdateEffects(EffectPass.PostUpdate, primaryCamera);
    }

    /// <summary>Takes what the player's hands did since the last frame.</summary>
    protected virtual void UpdateInputData(Camera? primaryCamera)
    {
    }

    /// <summary>Moves by it as far as the limits allow.</summary>
    protected virtual void UpdateConstrains(Camera? primaryCamera)
    {
    }

    protected virtual void UpdateCameraFrame(Camera? primaryCamera)
    {
    }

    /// <summary>Each pass begins anew, so that only what comes after the update is filmed.</summary>
    protected virtual void UpdateEffects(EffectPass pass, Camera? primaryCamera)
    {
        _effectCameraFrame.Zero();
        foreach (var effect in CameraEffects)
        {
            if (effect != null && effect.IsEnabled && effect.Pass == pass)
                effect.UpdateFrame(this, ref _effectCameraFrame);
        }
    }

    protected void RaiseResetCompleted(ResetMethod method) => DidCompleteResetEvent?.Raise(this, method);
}
