/*
 * Draws the progress of one cooldown timer in each update.
 */
using System;

namespace Vantro.Orvex.Minigames.Game;

/// <summary>Fills a ring while a weapon rests, and counts the seconds.</summary>
public class WeaponCooldownWidget : Behaviour
{
    [Stored] Image _cooldownImageSelected;
    [Stored] Image _cooldownImageUnselected;
    [Stored] Label _timerLabel;
    [Stored] CooldownTimer _cooldownTimer;

    int _seconds = -1;

    protected override void OnUpdate()
    {
        // A cooldown of 0 must not get past here, as it is the divisor below.
        if (_cooldownTimer is { Initialized: true, OnCooldown: false } || _cooldownTimer.Cooldown <= 0)
            return;

        // With 2.5 of 10 left, both rings are filled to 0.75, and the label gets 3, rounded up, as
        // 3000.
        _cooldownImageSelected.FillAmount = _cooldownImageUnselected.FillAmount = 1 - _cooldownTimer.Timer / _cooldownTimer.Cooldown;
        var seconds = (int)MathF.Ceiling(_cooldownTimer.Timer);
        if (seconds == _seconds)
            return;
        _seconds = seconds;
        _timerLabel.Text = LocaleUtilities.LocalizeTimeToDynamicDegrees(seconds * 1000);
    }
}
