/*
 * Turns the phases of a section change into two semaphores, which the listeners bound to them
 * follow. Leaving raises both; Back is cleared once the old section is deactivated, while Change
 * stays up until the next one is activated.
 */
namespace Libs.Vantro.UI.Components;

/// <summary>Locks the ways out of a section while the section changes.</summary>
public class SectionSemaphore : Behaviour
{
    /// <summary>
    /// The numbers of these game events serve as semaphore categories, so a listener must be bound
    /// to the same number.
    /// </summary>
    const int Change = (int)GameEvents.SECTIONCHANGE_TRIGGER_START;
    const int Back = (int)GameEvents.UI_BUTTON_BACK_BACK_BUTTON_DISABLED;

    static SectionManager Sections => Hub.SectionManager;

    protected override void OnStarted()
    {
        Sections.OnLeaveSection += OnLeaveSection;
        Sections.OnEnterSection += OnEnterSection;
    }

    protected override void OnDestroyed()
    {
        // The handlers are static, so the section manager would go on calling them after this
        // component is gone.
        Sections.OnLeaveSection -= OnLeaveSection;
        Sections.OnEnterSection -= OnEnterSection;
    }

    static CheckFeedback OnLeaveSection(SectionStatus status, SectionLeavePhases phase, SectionStorage storage)
    {
        if (phase == SectionLeavePhases._02_Deactivate)
        {
            // Raised without a timeout, so the usual time limit applies if the section is never
            // activated.
            SemaphoreManager.RaiseSemaphore(Change);
            SemaphoreManager.RaiseSemaphore(Back);
        }
        else if (phase == SectionLeavePhases._04_SectionWasDeactivated)
        {
            SemaphoreManager.ClearSemaphore(Back);
        }

        return CheckFeedback.Ignore;
    }

    static CheckFeedback OnEnterSection(SectionStatus status, SectionEnterPhases phase, SectionStorage storage)
    {
        if (phase == SectionEnterPhases._04_SectionActivated)
        {
            SemaphoreManager.ClearSemaphore(Change);
            // Usually cleared already on leaving; clearing it again finds nothing and does no
            // harm.
            SemaphoreManager.ClearSemaphore(Back);
        }

        return CheckFeedback.Ignore;
    }
}
