using System.Linq;

namespace Vantro.Orvex.HUD;

/// <summary>The dispatcher says a word about each part of the HUD that a mission has opened, once it is in sight and the player has a moment. Nothing has to be done about it.</summary>
public sealed class HudGuide : LoadAndShowUI<HudWord>
{
    /// <summary>Seconds in which nothing else wants the player.</summary>
    const float Moment = 1.2f;
    const float TimeToRead = 8;

    /// <summary>Whoever is called away earlier, as by a fight, hears it again.</summary>
    const float TimeToGrasp = 5;

    /// <summary>Whoever has finished a mission collects its prize first.</summary>
    const float TimeToCollect = 8;

    /// <summary>A press so soon was meant for something else, and nobody has read the words yet.</summary>
    const float TimeToNotice = 1;

    /// <summary>{0} is the name of the element.</summary>
    [Stored] LocaleTextContext _words = new("new_{0}", "hud") { OverrideBaseIdentifier = true };

    HUDElementsMask _waiting;
    HUDElements? _shown;
    float _time;

    static HUDManager Hud => Hub.HudManager;

    protected override void OnStarted()
    {
        base.OnStarted();
        HUDEvents.UnlockStateChangedEvent += Look;
        Look();
    }

    protected override void OnUpdate()
    {
        if (_waiting == 0 && _shown == null)
            return;

        _time = HasPlayerTime ? _time + Clock.Delta : 0;
        if (_shown is { } element)
        {
            var isPressedAway = _time > TimeToNotice && Touches.All.Any(static touch => touch.Phase == TouchPhase.Began);
            if (isPressedAway || _time > TimeToGrasp)
                TutorialManager.MarkAsExplained(element);
            if (isPressedAway || _time == 0 || _time > TimeToRead || !Hud.IsPanelVisible(element))
                End();
        }
        else if (_time > Moment && (_time > TimeToCollect || !MissionManager.Instance.GetActiveMissions().Exists(static mission => mission.IsComplete)) && !SemaphoreManager.IsActive(MilitaryMightWidget.BlockingHash))
        {
            // News are read first.
            Begin();
        }
    }

    static bool HasPlayerTime => Hud is { Initialized: true } && !Sections.IsSectionChangeInProgress && IsPlaceOfHud(Sections.CurrentSection)
        && Hud.GetPanelState(HUDElements.PlayerProfile) != PanelState.Open && !TutorialManager.IsLeading && !MissionManager.Instance.MissionDialogueActive && !DialogueSystem.IsDialogueActive() && !ScreenManager.IsDialogShowing
        && CanvasPackage.SchemaRenderApi?.IsCanvasOpen != true && !MissionManager.Instance.Homecoming.IsSettlingIn && !MissionManager.Instance.IsWatching;

    static bool IsPlaceOfHud(SectionID section) => SectionSceneChangeController.IsNavigationSection(section) || SectionSceneChangeController.IsStarbaseSection(section);

    void Look() => _waiting = TutorialManager.UnexplainedHud;

    void Begin()
    {
        Look();
        for (HUDElements element = 0; element < HUDElements.Length; element = element.Value + 1)
        {
            if (!_waiting.Contains(element) || Hud.FindBody(element) is not { } body || IsBesideOrders(element))
                continue;
            (_shown, _time) = (element, 0.01f);
            LoadAndShowWithContext(new HudWord(body, new LocaleTextContext(_words) { IdentifierParameters = [element.Key] }));
            return;
        }

        _time = 0;
    }

    /// <summary>A word about the chat or the fleets would lie over the orders of a fleet.</summary>
    static bool IsBesideOrders(HUDElements element) =>
        (element == HUDElements.FleetBar || element == HUDElements.Chat) && Hud.GetPanelState(HUDElements.FleetBar) != PanelState.Collapsed;

    void End()
    {
        (_shown, _time) = (null, 0);
        Look();
        Hide();
    }
}
