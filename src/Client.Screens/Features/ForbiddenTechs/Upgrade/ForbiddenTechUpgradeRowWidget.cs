/*
 * Shows one contribution to the upgrade chance, with its loading state, and opens an explanation
 * from the info button.
 */
namespace Vantro.Orvex.ForbiddenTechs;

/// <summary>What one thing contributes to the chance, and how there can be more of it.</summary>
public class ForbiddenTechUpgradeRowWidget : Widget<ForbiddenTechUpgradeRowContext>
{
    static readonly int State = NameHash.Of("State");
    static readonly int Type = NameHash.Of("Type");
    static readonly int LoadingState = NameHash.Of("LoadingState");

    [Stored] Animator _animator;
    [Stored] TextLocalizer _upgradeChance;
    [Stored] GenericButtonWidget _infoButton;
    [Stored] MessageBoxContext _infoPopUpContext;

    protected override void OnDidBindContext() => OnClick(_infoButton, ShowInfo);

    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        _animator.SetIntegerSafe(LoadingState, (int)m_context.FetchStatus);
        _upgradeChance.SetTextParameters(m_context.UpgradeChance);
        // Mind the crossed names: the animator's State gets the upgrade type, and its Type gets
        // the kind of chance.
        _animator.SetIntegerSafe(State, (int)m_context.UpgradeType);
        _animator.SetIntegerSafe(Type, (int)m_context.UpgradeChanceType);
    }

    /// <summary>
    /// The callback is handed to the message box, so the challenge section is entered when the box
    /// runs it, not on this click.
    /// </summary>
    void ShowInfo() => _infoPopUpContext.Ask(static () => SectionID.ChallengeSelection.Enter());
}
