using System;

namespace Vantro.Orvex.Minigames.Game.Utils;

/// <summary>A bar that drops at once when something is hit, with a second one behind it that follows and shows how much that was.</summary>
public class HealthBarEffect : Behaviour
{
    /// <summary>The speed counts for this many pictures a second.</summary>
    const float FramesASecond = 30;

    /// <summary>What isn't gone yet is still seen.</summary>
    const float Least = 0.07f;

    [Stored] Image _hpBar;
    [Stored] Image _hpEffect;
    [Stored] float _effectDamageSpeed = 0.05f;

    Action? _healthBarUpdated;
    bool _updateHp;
    float _maxHp;

    /// <summary>Raised when both are one again.</summary>
    public event Action? HealthBarUpdated
    {
        add => _healthBarUpdated += value;
        remove => _healthBarUpdated -= value;
    }

    public void Initialize(float hp)
    {
        (_maxHp, _updateHp) = (hp, false);
        _hpBar.FillAmount = _hpEffect.FillAmount = hp > 0 ? 1 : 0;
    }

    public void Hit(float newHp, Action? onCompletedCallback)
    {
        _healthBarUpdated = onCompletedCallback;
        _hpBar.FillAmount = newHp > 0 && _maxHp > 0 ? Math.Max(newHp / _maxHp, Least) : 0;
        _updateHp = true;
    }

    protected override void OnUpdate()
    {
        if (!_updateHp)
            return;
        if (_hpEffect.FillAmount > _hpBar.FillAmount)
        {
            _hpEffect.FillAmount = Math.Max(_hpEffect.FillAmount - _effectDamageSpeed * FramesASecond * Clock.Delta, 0);
            return;
        }

        _updateHp = false;
        _hpEffect.FillAmount = _hpBar.FillAmount;
        _healthBarUpdated?.Raise();
    }
}
