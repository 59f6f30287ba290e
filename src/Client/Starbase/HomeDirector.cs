using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Orvex.Ships;
using static Vantro.Client.Sections.SectionManager;

namespace Vantro.Orvex.Starbase;

/// <summary>Home stays loaded behind other sections; only what stands before it goes and comes back.</summary>
public class HomeDirector : SectionDirectorBase
{
    [Stored] CanvasController _screen;
    [Stored] ShipDisplay _ship;

    /// <summary>The player finds his ship there, rather than see it appear.</summary>
    protected override bool OnSectionEnterCheckReadyToActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer) =>
        Say(_ship.IsLoading ? CheckFeedback.NotOk : CheckFeedback.Ignore, ref answer);

    protected override bool OnSectionEnterActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        _screen.Show();
        return base.OnSectionEnterActivate(status, storage, ref answer);
    }

    protected override bool OnSectionExitSleepOrDrop(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        _screen.Hide();
        return base.OnSectionExitSleepOrDrop(status, storage, ref answer);
    }
}
