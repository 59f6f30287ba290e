using System;

namespace Vantro.Client.UI;

/// <summary>The sign that covers everything while the player waits for an answer.</summary>
public partial class ScreenManager
{
    static Waiting? _waiting;

    /// <summary>
    /// Shows the sign until the answer is there. Escape takes it down before, and whoever then waits for something else waits no more for this.
    /// </summary>
    /// <param name="canGiveUp">False while somebody pays, and before a new start: Escape does nothing.</param>
    public static Waiting Await(bool canGiveUp = true)
    {
        if (Initialized)
            Instance.m_blockingSpinner.LoadAndShow();
        return _waiting = new Waiting(canGiveUp);
    }

    /// <summary>In a lesson nobody can go elsewhere, so there is nothing to give up.</summary>
    public static void GiveUp()
    {
        if (_waiting is { CanBeGivenUp: true } && !TutorialManager.IsBlockingInput)
            _waiting.End();
    }

    public sealed class Waiting(bool canGiveUp)
    {
        readonly SectionID _place = Place;

        internal bool CanBeGivenUp => canGiveUp;

        /// <summary>Known once the answer is there: the player had given up, waited for something else, or was led elsewhere by then.</summary>
        public bool IsTooLate { get; private set; }

        /// <summary>Where the player is, or is on the way to.</summary>
        static SectionID Place => SectionManager.IsChanging ? Hub.SectionManager.Activation.NextSection : SectionManager.Current;

        /// <summary>For an answer that leads somewhere, or shows something over the page. It ends the waiting, and leads nobody who has given up, waits for something else or is elsewhere by now.</summary>
        /// <param name="lead">Runs only when the player still waits.</param>
        /// <param name="take">What is true of the answer in any case. Runs first.</param>
        /// <param name="fail">Runs in any case: what was refused is told.</param>
        public CallbackContainer<T> Then<T>(Action<T> lead, Action<T>? take = null, OnError? fail = null, CallbackErrorHandling errorHandling = CallbackErrorHandling.HandleError) => new(answer =>
        {
            End();
            take?.Invoke(answer);
            if (!IsTooLate)
                lead(answer);
        }, error =>
        {
            End();
            fail?.Invoke(error);
        }, errorHandling);

        /// <summary>Takes the sign down, unless somebody else's is up by now. What then leads the player somewhere belongs into <see cref="Then"/>.</summary>
        public void End()
        {
            IsTooLate = _waiting != this || Place != _place;
            if (_waiting != this)
                return;

            _waiting = null;
            if (Initialized)
                Instance.m_blockingSpinner.Hide();
        }
    }
}
