using System.Collections;
using System.Linq;
using System.Numerics;

namespace Vantro.Orvex.HUD;

/// <summary>The player has reached a level. What else that brings is talked about after it. Whoever has left before that is told when they come back.</summary>
public class ToastLevelObserver : ToastObserver
{
    /// <summary>Stands before the level. Of one number for all, each device would keep its own, and tell again what another one has told.</summary>
    const string ToldKey = "level_told_";

    const float SwellSeconds = 1.6f;

    /// <summary>Seconds until whoever sees the news has read them.</summary>
    const float ReadingTime = 3;

    static readonly Vector3 s_swelling = new(0.5f, 0.5f, 0);

    protected override void Listen()
    {
        LifecycleManagerEvents.GameSessionStartedEvent += OnGameSessionStarted;
        UserProfileEvents.OnLocalUserLevelChangedEvent += OnLevelChanged;
    }

    void OnGameSessionStarted()
    {
        var told = LocalPlayer.Level;
        while (told > 0 && !IsTold(told))
            told--;
        if (told == LocalPlayer.Level)
            return;
        // Somebody new, or from a time when nobody noted it: the present level is no news.
        if (told == 0)
            NoteLevel();
        else
            TellLevel(told);
    }

    void OnLevelChanged(int delta)
    {
        // At a start the level is new to the game only.
        if (delta > 0 && ToastManager.Instance.HasSessionStarted)
            TellLevel(LocalPlayer.Level - delta);
    }

    void TellLevel(int before)
    {
        if (LocalPlayer.Profile is not { } player)
            return;

        EnqueueOrCombineToast(new Toast(ToastState.LevelReached, _localeSettings.LevelReachedContext, _localeSettings.LevelReachedIconId,
            static _ => SectionID.PlayerProfile.Enter(LocalPlayer.Profile), GameEvents.TOASTS_SHOW_POSITIVE, player, player.Level)
        { ComesFirst = true, WaitsForLearners = true, UserDataLong = before, Told = OnTold },
            waiting => waiting.UpdateToastParameters([player.Level]));
    }

    void OnTold()
    {
        SwellSign();
        StartRoutine(NoteWhenRead());
    }

    static IEnumerator NoteWhenRead()
    {
        yield return ReadingTime;
        // The next level, or this one once more, may still wait to be told.
        if (!ToastManager.Instance.Context.ToastQueue.Any(static news => news.State == ToastState.LevelReached))
            NoteLevel();
    }

    static bool IsTold(int level) => PersistentPrefsManager.Instance.GetBool(ToldKey + level, false, false);

    static void NoteLevel() => PersistentPrefsManager.Instance.SetBool(ToldKey + LocalPlayer.Level, true, true);

    /// <summary>At home the level also stands beside the player's name.</summary>
    static void SwellSign()
    {
        var sign = Hub.UIRegistry.GetFirstTransform("level_sign");
        if (sign != null && sign.LocalScale == Vector3.One)
            Tweens.PunchScale(sign, s_swelling, SwellSeconds, 3, 0);
    }
}
