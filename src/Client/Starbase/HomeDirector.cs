using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Engine;
using static Vantro.Client.Sections.SectionManager;

namespace Vantro.Orvex.Starbase;

/// <summary>Home stays loaded behind other sections; only what stands before it goes and comes back.</summary>
public class HomeDirector : SectionDirectorBase
{
    [Stored] CanvasController _screen;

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
