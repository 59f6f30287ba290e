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

    public static void GiveUp()
    {
        if (_waiting is { CanBeGivenUp: true })
            _waiting.End();
    }

    public sealed class Waiting(bool canGiveUp)
    {
        internal bool CanBeGivenUp => canGiveUp;

        /// <summary>Takes the sign down, unless somebody else's is up by now.</summary>
        /// <returns>False when the player no longer waits: then the answer may lead him nowhere.</returns>
        public bool End()
        {
            if (_waiting != this)
                return false;

            _waiting = null;
            if (Initialized)
                Instance.m_blockingSpinner.Hide();
            return true;
        }
    }
}
