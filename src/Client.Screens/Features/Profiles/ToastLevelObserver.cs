using System.Numerics;

namespace Vantro.Orvex.HUD;

/// <summary>The player has reached a level. What else that brings is talked about after it.</summary>
public class ToastLevelObserver : ToastObserver
{
    const float SwellSeconds = 1.6f;

    static readonly Vector3 s_swelling = new(0.5f, 0.5f, 0);

    protected override void Listen() => UserProfileEvents.OnLocalUserLevelChangedEvent += OnLevelChanged;

    void OnLevelChanged(int delta)
    {
        // At a start the level is new to the game only.
        if (delta <= 0 || !ToastManager.Instance.HasSessionStarted || LocalPlayer.Profile is not { } player)
            return;

        EnqueueOrCombineToast(new Toast(ToastState.LevelReached, _localeSettings.LevelReachedContext, _localeSettings.LevelReachedIconId,
            static _ => SectionID.PlayerProfile.Enter(LocalPlayer.Profile), GameEvents.TOASTS_SHOW_POSITIVE, player, player.Level)
        { ComesFirst = true, WaitsForLearners = true, UserDataLong = player.Level - delta, Told = SwellSign },
            waiting => waiting.UpdateToastParameters([player.Level]));
    }

    /// <summary>At home the level also stands beside the player's name.</summary>
    static void SwellSign()
    {
        var sign = Hub.UIRegistry.GetFirstTransform("level_sign");
        if (sign != null && sign.LocalScale == Vector3.One)
            Tweens.PunchScale(sign, s_swelling, SwellSeconds, 3, 0);
    }
}
