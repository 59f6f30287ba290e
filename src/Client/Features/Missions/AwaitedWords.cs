namespace Vantro.Orvex.Missions;

/// <summary>
/// Says when a page is to lead back to where people talk: somebody has waited for what the player has just done there, and the player would look for what to do next on the page.
/// </summary>
public sealed class AwaitedWords
{
    /// <summary>Seconds in which the player sees what they have done, before somebody talks about it.</summary>
    const float FirstSight = 1.5f;

    /// <summary>Seconds in which somebody who has waited for it may come to say so. Whoever comes later waits until the player leaves.</summary>
    const float News = 3;

    float _newsFor;

    /// <summary>Seconds for which it was on view while somebody waits to talk.</summary>
    float _seen;

    /// <summary>The player has done something.</summary>
    public void Expect() => (_newsFor, _seen) = (News, 0);

    public void Forget() => (_newsFor, _seen) = (0, 0);

    /// <summary>Whether somebody may still come, and the player sees the page, with no window over it.</summary>
    public bool AreDue(SectionID page) => _newsFor > 0 && !UIManager.IsPlayerLooking && !ScreenManager.IsDialogShowing && !SectionManager.IsChanging && page.IsCurrent;

    /// <summary>Once a frame while they are due.</summary>
    /// <param name="isToSpeak">Whether somebody has come.</param>
    /// <returns>Whether it is time to leave.</returns>
    public bool Wait(bool isToSpeak)
    {
        if (!isToSpeak)
        {
            _newsFor -= Clock.Delta;
            return false;
        }

        _seen += Clock.Delta;
        if (_seen < FirstSight)
            return false;
        Forget();
        return true;
    }
}
