using System;

namespace Vantro.Client.Sections;

/// <summary>The way back: from the screens' own controls and from the back key.</summary>
public partial class SectionManager
{
    /// <summary>Unscaled seconds after a change, or an attempt to go back, before the next attempt counts.</summary>
    const float TimeBetweenSectionChangeAndBack = 0.1f;

    static readonly SectionID[] _backButtonExitSections =
    [
        SectionID.Starbase_Interior, SectionID.Starbase_Exterior,
        SectionID.Navigation_Galaxy, SectionID.Navigation_System,
        SectionID.Login
    ];

    readonly LocaleTextContext _backButtonExitMessageTitle = new("hud_back_button_close_title", "hud");
    readonly LocaleTextContext _backButtonExitMessageInfo = new("hud_back_button_close_message", "hud");
    readonly LocaleTextContext _exitMessageForHosts = new("hud_close_message_host", "hud");

    bool HasJustChanged => (float)Clock.UnscaledTime < _lastSectionChangeTime + TimeBetweenSectionChangeAndBack;

    public bool InBackButtonExitSection() => _backButtonExitSections.Contains(CurrentSection);

    public void PopHistoryToFirstThatIs(SectionID id) => _history.PopToFirstThatIs(id);

    /// <summary>Leads where the player came from.</summary>
    public static bool GoBack(bool force = false) => Hub.SectionManager.TriggerGoBackToLastValidSection(force);

    public bool TriggerGoBackToLastValidSection(bool force)
    {
        if (!force && (DialogueSystem.IsDialogueActive() || ScreenManager.IsBlocked || HasJustChanged))
            return false;

        _lastSectionChangeTime = (float)Clock.UnscaledTime;
        if (IsSectionChangeInProgress)
            return false;

        if (OnDefineGoBackTarget.Count == 0)
            return CannotGoBack("no \"OnDefineGoBackTarget\" event registered");

        try
        {
            _history.Taken = default; // some answer without taking anything out
            foreach (var listener in OnDefineGoBackTarget.Present)
            {
                var target = listener(_activationState, _history);
                if (target == SectionID.AppInit || target == CurrentSection)
                    continue;

                TriggerSectionChange(target, TakeShown(target), isGoBackStep: true);
                return true;
            }
        }
        catch (Exception exception)
        {
            LogCallbackException(exception, nameof(TriggerGoBackToLastValidSection));
            return false;
        }

        return CannotGoBack("no valid target found in all registered \"OnDefineGoBackTarget\" events");
    }

    /// <summary>What the section showed when the player left it on this way, whatever it has shown since.</summary>
    object? TakeShown(SectionID target)
    {
        var taken = _history.Taken;
        if (taken.Id != target)
            return _sectionStorage.GetState(target);

        _sectionStorage.SetState(target, taken.Kept);
        return taken.Kept ?? taken.OpenedWith;
    }

    /// <summary>The press that led into this section doesn't count here again.</summary>
    public void BackButtonPressed()
    {
        if (IsSectionChangeInProgress || HasJustChanged || DialogueSystem.IsDialogueActive())
            return;

        var taken = false;
        foreach (var listener in OnBackButtonPressed.Present)
            taken |= !listener();

        if (taken || !InBackButtonExitSection() && TriggerGoBackToLastValidSection(false) || !MessageBox.CanShow())
            return;

        AskToLeave();
    }

    /// <summary>Whoever has guests reads what that means for them.</summary>
    public void AskToLeave()
    {
        // Whoever presses the key once too often isn't invited to leave.
        var question = MessageBoxContext.Question(_backButtonExitMessageTitle, OrvexApp.CountGuests?.Invoke() > 0 ? _exitMessageForHosts : _backButtonExitMessageInfo, OrvexApp.Quit);
        question.YesContext.MainTextContext = new LocaleTextContext("login_quit", "login");
        question.ButtonColorMode = MessageBox.ButtonColorMode.BlueRed;
        question.ShowInTurn();
    }

    bool CannotGoBack(string reason)
    {
        Debug.LogException(
            $"SectionManager.TriggerGoBackToLastValidSection: {reason} so cannot handle GoBack for section {CurrentSection}", LogGroup);
        return false;
    }
}
