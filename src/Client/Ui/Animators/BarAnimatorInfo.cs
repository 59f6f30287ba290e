namespace Vantro.Client.UI;

/// <summary>Tells a bar's animator how far the value is, and that it is on its way.</summary>
public struct BarAnimatorInfo
{
    public const string ProgressLayerName = "Progress";
    public const string FillingLayerName = "Filling";
    public const string ProgressParameterName = "Progress";
    public const string ValueParameterName = "Value";
    public const string LerpStartedParameterName = "LerpStarted";
    public const string LerpingParameterName = "Lerping";
    public const string LerpFinishedParameterName = "LerpFinished";
    public const string LerpDirectionParameterName = "LerpDirection";
    public const string CustomIdFormat = AnimatorBinding.CustomIdFormat;

    public static readonly int ProgressHash = NameHash.Of(ProgressParameterName);
    public static readonly int ValueHash = NameHash.Of(ValueParameterName);
    public static readonly int LerpStartedHash = NameHash.Of(LerpStartedParameterName);
    public static readonly int LerpingHash = NameHash.Of(LerpingParameterName);
    public static readonly int LerpFinishedHash = NameHash.Of(LerpFinishedParameterName);
    public static readonly int LerpDirectionHash = NameHash.Of(LerpDirectionParameterName);

    AnimatorBinding _progressLayer;
    AnimatorBinding _fillingLayer;
    AnimatorParameterInfo _progressParamInfo;
    AnimatorParameterInfo _valueParamInfo;
    AnimatorParameterInfo _lerpStartedParamInfo;
    AnimatorParameterInfo _lerpingParamInfo;
    AnimatorParameterInfo _lerpFinishedParamInfo;
    AnimatorParameterInfo _lerpDirectionParamInfo;

    public BarAnimatorInfo(Animator? animator, string customId = "")
    {
        _progressLayer = new AnimatorBinding(animator, ProgressLayerName, customId);
        _fillingLayer = new AnimatorBinding(animator, FillingLayerName, customId);
        _progressParamInfo = _progressLayer.Find(ProgressParameterName);
        _valueParamInfo = _progressLayer.Find(ValueParameterName);
        _lerpStartedParamInfo = _progressLayer.Find(LerpStartedParameterName);
        _lerpingParamInfo = _progressLayer.Find(LerpingParameterName);
        _lerpFinishedParamInfo = _progressLayer.Find(LerpFinishedParameterName);
        _lerpDirectionParamInfo = _progressLayer.Find(LerpDirectionParameterName);
    }

    public readonly bool IsBound => _progressLayer.Animator != null;

    public float Progress
    {
        readonly get => _progressLayer.GetFloat(_progressParamInfo);
        set => _progressLayer.Animator.SetParameter(_progressParamInfo, value);
    }

    public float Value
    {
        readonly get => _progressLayer.GetFloat(_valueParamInfo);
        set => _progressLayer.Animator.SetParameter(_valueParamInfo, value);
    }

    public bool Lerping
    {
        readonly get => _progressLayer.Get(_lerpingParamInfo);
        set => _progressLayer.Animator.SetParameter(_lerpingParamInfo, value);
    }

    public LerpingSettings.Direction Direction
    {
        readonly get => (LerpingSettings.Direction)_progressLayer.Get(_lerpDirectionParamInfo, 0);
        set => _progressLayer.Animator.SetParameter(_lerpDirectionParamInfo, (int)value);
    }

    public readonly void SetLerpStartedTrigger() => _progressLayer.Trigger(_lerpStartedParamInfo);

    public readonly void SetLerpFinishTrigger() => _progressLayer.Trigger(_lerpFinishedParamInfo);

    public void SetLayerWeight(LerpingSettings.LayerIndex index, float weight)
    {
        if (index == LerpingSettings.LayerIndex.Progress)
            _progressLayer.Weight = weight;
        else if (index == LerpingSettings.LayerIndex.Filling)
            _fillingLayer.Weight = weight;
    }

    public void Rebind(Animator? animator, bool rebindAnimator)
    {
        _progressLayer.Rebind(animator, rebindAnimator);
        _fillingLayer.Rebind(animator, rebindAnimator);
        _progressParamInfo.Rebind(animator, false);
        _valueParamInfo.Rebind(animator, false);
        _lerpStartedParamInfo.Rebind(animator, false);
        _lerpingParamInfo.Rebind(animator, false);
        _lerpFinishedParamInfo.Rebind(animator, false);
        _lerpDirectionParamInfo.Rebind(animator, false);
    }
}
