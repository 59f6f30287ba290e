using System;

namespace Vantro.Client.UI;

/// <summary>
/// Moves a share from 0 to 1 towards its target in a fixed time, faster or slower when it falls than when it rises, and shows it on a
/// bar's animator or a slider. The component that holds it calls it in each frame.
/// </summary>
[Serializable]
public class LerpingSettings
{
    const float Idle = -1;

    [Stored(Optional = true)] Animator? _animator;

    /// <summary>Seconds. Without a time the target is shown at once.</summary>
    [Stored] float _lerpTime = 0.25f;

    /// <summary>The animator has another look for a bar that rises or falls.</summary>
    [Stored] bool _positiveNegativeLayerEnabled;
    [Stored] Curve _positiveEase = Curve.EaseInOut(0, 0, 1, 1);
    [Stored] Curve _negativeEase = Curve.EaseInOut(0, 0, 1, 1);
    [Stored(Optional = true)] Slider? _slider;
    [Stored] bool _showInverseValue;

    float _currentDisplayedNormalisedValue;
    bool _lerping = true;

    // Seconds left.
    float _timer = Idle;
    float _baseValueForLerp;
    float _cachedTarget;
    bool _snapText;
    BarAnimatorInfo _animatorInfo;

    public enum LayerIndex
    {
        Progress = 0, Filling = 1
    }

    public enum Direction
    {
        Negative = -1, Neutral = 0, Positive = 1
    }

    public float CurrentDisplayedNormalisedValue => _currentDisplayedNormalisedValue;
    public float NormalisedTimer => (_lerpTime - _timer) / _lerpTime;
    public bool IsLerping => _lerping;

    /// <summary>Texts show the exact value, not the one on its way.</summary>
    public bool SnapText => _snapText;

    float ShownValue => _showInverseValue ? 1 - Math.Clamp(_currentDisplayedNormalisedValue, 0, 1) : _currentDisplayedNormalisedValue;

    /// <summary>Finds the animator's parameters.</summary>
    public void Initialize()
    {
        if (_animator != null)
            _animatorInfo = new BarAnimatorInfo(_animator);
    }

    /// <summary>Goes one frame further. Answers what is shown now.</summary>
    public float UpdateValuesWithNormalisedTarget(float normalisedTargetValue, bool snapText, bool snapBar)
    {
        if (_lerpTime <= 0)
            return normalisedTargetValue;

        if (snapBar)
            FinishLerp(normalisedTargetValue);
        if (!_lerping && normalisedTargetValue != _currentDisplayedNormalisedValue || _cachedTarget != normalisedTargetValue)
        {
            _snapText = snapText;
            SetupLerp(normalisedTargetValue);
        }

        var direction = _lerping ? LerpOverFixedTime(normalisedTargetValue) : Direction.Neutral;
        if (_animator != null)
        {
            _animatorInfo.SetLayerWeight(LayerIndex.Filling, _positiveNegativeLayerEnabled ? 1 : 0);
            if (_positiveNegativeLayerEnabled)
                _animatorInfo.Direction = direction;
            _animatorInfo.Progress = ShownValue;
            _animatorInfo.Lerping = _lerping;
        }

        if (_slider != null && _slider.Enabled)
            _slider.Value = ShownValue;
        return _currentDisplayedNormalisedValue;
    }

    public Direction LerpOverFixedTime(float normalisedTargetValue)
    {
        if (_timer < 0)
        {
            FinishLerp(normalisedTargetValue);
            return Direction.Neutral;
        }

        _timer -= Clock.Delta;
        var direction = (Direction)normalisedTargetValue.CompareTo(_currentDisplayedNormalisedValue);
        if (direction == Direction.Neutral)
        {
            // From here on the base is the target.
            StopLerp();
            return direction;
        }

        var ease = direction == Direction.Positive ? _positiveEase : _negativeEase;
        _currentDisplayedNormalisedValue = _baseValueForLerp + (normalisedTargetValue - _baseValueForLerp) * ease.At(NormalisedTimer);
        return direction;
    }

    public void SetupLerp(float normalisedTargetValue)
    {
        _lerping = true;
        _cachedTarget = normalisedTargetValue;
        _timer = _lerpTime;
        _baseValueForLerp = _currentDisplayedNormalisedValue;
        if (_animator == null)
            return;

        _animatorInfo.SetLerpStartedTrigger();
        _animatorInfo.Lerping = true;
    }

    public void StopLerp()
    {
        _lerping = false;
        _timer = Idle;
        _baseValueForLerp = _currentDisplayedNormalisedValue;
        if (_animator == null)
            return;

        _animatorInfo.SetLerpFinishTrigger();
        _animatorInfo.Lerping = false;
    }

    public void FinishLerp(float normalisedTargetValue)
    {
        _snapText = false;
        _currentDisplayedNormalisedValue = normalisedTargetValue;
        StopLerp();
    }

    /// <summary>Goes there without a word to the animator.</summary>
    public void SnapTo(float normalisedValue)
    {
        _lerping = false;
        _timer = Idle;
        _baseValueForLerp = _cachedTarget = _currentDisplayedNormalisedValue = normalisedValue;
    }

    public void ClearValue()
    {
        if (_slider != null)
            _slider.Value = 0;
        if (_animator != null)
            _animatorInfo.Progress = 0;
    }

    public float GetCurrentValue(float min, float max) => min + (max - min) * _currentDisplayedNormalisedValue;
}
