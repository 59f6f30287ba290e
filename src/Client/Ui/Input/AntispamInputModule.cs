namespace Vantro.Client.UI;

/// <summary>Hands the player's taps and keys to the screens: one finger at a time, and only where the tutorial allows it.</summary>
public class AntispamInputModule : StandardInputModule
{
    const int NextStep = 1, Wanted = 2;

    /// <summary>Seconds.</summary>
    const double AfterTalk = 1;

    /// <summary>The share of the screen’s height by which a hand moves that only taps on.</summary>
    const float Unsteady = 0.1f;

    /// <summary>The share of the screen’s height that lies below the header of a page. What stands up there leads elsewhere, as the settings do.</summary>
    const float BelowHeader = 0.9f;

    /// <summary>The sound of buttons that lead back.</summary>
    [Stored] string _backSound = "ui_back";

    /// <summary>What the look keeps for the one next step, and for what only has to be taken.</summary>
    [Stored] Color _nextStepColor;

    /// <inheritdoc cref="_nextStepColor"/>
    [Stored] Color _giftColor;

    /// <summary>The look of what gives something up.</summary>
    [Stored] Color _lossColor;

    /// <summary>The player looks at the station or the map, which is no page: the next press would lead away from there.</summary>
    static bool IsLookingAround => !ScreenManager.IsDialogShowing && !DialogueSystem.IsDialogueActive()
        && (SectionSceneChangeController.IsStarbaseSection(Hub.SectionManager.CurrentSection) || SectionSceneChangeController.IsOnMap);

    /// <summary>While one page gives way to another, nothing on them is worth the focus.</summary>
    public override bool Offers(Selectable control) => !Hub.SectionManager.IsSectionChangeInProgress && TutorialManager.IsOffered(control.SceneObject);

    public override int? Invites(Selectable control, bool isAsked) =>
        TutorialManager.IsShown(control.SceneObject) ? Calls
        : !isAsked && IsLookingAround || IsWayOut(control) ? null
        : IsNextStep(control) ? NextStep + WantedBy(control)
        : IsLookingAround ? null
        : WantedBy(control);

    /// <summary>Of lists in lists the outermost counts.</summary>
    public override (Transform Row, object About)? RowOf(Selectable control)
    {
        (Transform, object)? row = null;
        for (var above = control.Transform.Parent; above != null; above = above.Parent)
            row = above.GetComponent<BaseListContainer>()?.RowOf(control.Transform) ?? row;
        return row;
    }

    /// <summary>Whoever comes for what a mission asks for has it under their keys, not what stands beside it.</summary>
    int WantedBy(Selectable control) => MissionManager.Initialized && RowOf(control)?.About is { } thing && MissionManager.Instance.IsWanted(thing) ? Wanted : 0;

    bool IsNextStep(Selectable control) => control.GetComponent<Graphic>()?.Color is { } color && (color == _nextStepColor || color == _giftColor);

    bool IsWayOut(Selectable control) => control.GetComponent<StateSound>()?.Pressed == _backSound || control.GetComponent<Graphic>()?.Color == _lossColor || control.UiTransform!.ScreenRect.Center.Y > Screen.Height * BelowHeader;

    /// <summary>Whoever reads along taps slowly, and may not have seen that the talk is over.</summary>
    protected override double SameHandTime => DialogueSystem.Silence < AfterTalk ? AfterTalk : base.SameHandTime;

    protected override float SameHandReach => DialogueSystem.Silence < AfterTalk ? Screen.Height * Unsteady : base.SameHandReach;

    protected override bool Allows(SceneObject? target, bool isClick) => TutorialManager.VerifyAndHandleTutorialItemClicked(target, isClick);
}
