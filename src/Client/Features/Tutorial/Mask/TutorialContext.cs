/*
 * Pairs the target component with the current step and records which of the two has changed. The
 * constructor marks both, so a first reader takes in everything; later each setter marks its own
 * flag when the value differs. Setting a flag here doesn't trigger the observable.
 */
namespace Vantro.Orvex.Tutorial;

/// <summary>What the player is to do now, and where.</summary>
public class TutorialContext : IReactiveObservable
{
    public static class DirtyFlagConsts
    {
        public const int FtueComponent = 1;
        public const int FtueData = 2;
        /// <summary>
        /// Both flags together, 1 | 2; a further flag has to be added here.
        /// </summary>
        public const int Everything = 3;
    }

    TutorialComponentBase _tutorialComponent;
    ActionFlow _actionFlow;

    public TutorialContext(TutorialComponentBase component, ActionFlow step)
    {
        // A missing component is only logged; the context is still built and holds null.
        if (component == null)
            Debug.LogError("Ftue Component is null!");
        (_tutorialComponent, _actionFlow) = (component!, step);
        DirtyFlagsObservable.SetFlag(DirtyFlagConsts.Everything);
    }

    public DirtyFlagsObservable DirtyFlagsObservable { get; } = new(false);

    public TutorialComponentBase TutorialComponent
    {
        get => _tutorialComponent;
        set
        {
            if (_tutorialComponent != value)
                DirtyFlagsObservable.SetFlag(DirtyFlagConsts.FtueComponent);
            _tutorialComponent = value;
        }
    }

    public ActionFlow TutorialData
    {
        get => _actionFlow;
        set
        {
            // Steps are compared by reference, so a different object with equal content counts as
            // a change.
            if (!ReferenceEquals(_actionFlow, value))
                DirtyFlagsObservable.SetFlag(DirtyFlagConsts.FtueData);
            _actionFlow = value;
        }
    }
}
