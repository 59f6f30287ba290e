using System;

namespace Vantro.Orvex.HUD;

/// <summary>Opens the screen of the news when the player has arrived, and knows which news are too old to tell.</summary>
public class ToastManager : MonoSingleton<ToastManager>
{
    /// <summary>Who asks about a battle. The others keep quiet while the map shows one.</summary>
    public const string Battle = "Battle";

    const int _allowableTimeSinceCreation = 5;

    [Stored] HudToastShowAndLoad _screen;
    [Stored] ToastLocaleSettings _texts;

    DateTime _gameSessionStartTime = DateTime.MaxValue;

    /// <summary>What the screen will show, even before it is there.</summary>
    public ToastUIContext Context { get; private set; } = new();

    protected override void Initialize() => ToastObserver.AddAll(SceneObject, _texts);

    public bool HasSessionStarted => _gameSessionStartTime != DateTime.MaxValue;

    /// <param name="creationTime">Of what the news are about.</param>
    public bool IsToastExpired(DateTime creationTime, string toastType) => !HasSessionStarted || creationTime < _gameSessionStartTime
        || (DateTimeUtils.UtcNow - creationTime).TotalMinutes > _allowableTimeSinceCreation
        || toastType != Battle && NavigationDirector.CurrentBattleViewMode != NavigationDirector.BattleViewMode.Off && SectionSceneChangeController.IsOnMap;

    protected override void Listen()
    {
        LifecycleManagerEvents.GameSessionStartedEvent += OnGameSessionStarted;
        LifecycleManagerEvents.ApplicationPauseEvent += OnApplicationPause;
    }

    void OnGameSessionStarted()
    {
        _gameSessionStartTime = DateTimeUtils.UtcNow;
        _screen.LoadAndShowWithContext(Context);
    }

    void OnApplicationPause(bool paused)
    {
        if (!paused && HasSessionStarted)
            _gameSessionStartTime = DateTimeUtils.UtcNow;
    }
}
