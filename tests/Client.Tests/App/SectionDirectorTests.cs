/*
 * Checks how section directors go between NotLoaded, Active and Sleeping while the section manager
 * changes sections. A test makes a director for each section it watches, steps a frame, moves with
 * GoTo and reads MyState. Login and Reentry get no director here and serve as places to go when
 * the watched sections are left.
 */
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Xunit;
using static Vantro.Client.Sections.SectionDirectorBase;

namespace Vantro.Client.Tests.App;

public class SectionDirectorTests : HubTest
{
    static SectionDirectorBase Director(SectionID id) => Director<PlainDirector>(id);

    static void GoTo(SectionID id)
    {
        Assert.True(Hub.SectionManager.TriggerSectionChange(id, id));
        // The wait also lets a test go back afterwards, since the manager refuses that right after
        // a change.
        Step(3);
    }

    [Fact]
    public void ASectionThatIsLeftSleepsAndLeadsBack()
    {
        var (home, shop) = (Director(SectionID.Starbase_Exterior), Director(SectionID.Shop));
        Step();

        GoTo(SectionID.Starbase_Exterior);
        Assert.Equal((State.Active, State.NotLoaded), (home.MyState, shop.MyState));
        GoTo(SectionID.Shop);
        Assert.Equal((State.Sleeping, State.Active), (home.MyState, shop.MyState));

        Assert.True(Hub.SectionManager.TriggerGoBackToLastValidSection(false));
        Assert.Equal((State.Active, State.Sleeping), (home.MyState, shop.MyState));
    }

    [Fact]
    public void AWarningOfLowMemoryFreesAllButTheCoreSections()
    {
        var (home, shop, treasury) = (Director(SectionID.Starbase_Exterior), Director(SectionID.Shop), Director(SectionID.Treasury));
        Step();
        GoTo(SectionID.Starbase_Exterior);
        GoTo(SectionID.Shop);
        GoTo(SectionID.Treasury);
        GoTo(SectionID.Login);

        // All three are asleep by now. Home counts as a core section and stays so, while the other
        // two fall back to NotLoaded.
        LifecycleManagerEvents.TriggerDidReceiveMemoryWarningEvent();
        Assert.Equal((State.Sleeping, State.NotLoaded, State.NotLoaded), (home.MyState, shop.MyState, treasury.MyState));

        GoTo(SectionID.Shop);
        GoTo(SectionID.Login);
        // The warning has no lasting effect: a section left after it sleeps again.
        Assert.Equal(State.Sleeping, shop.MyState);
    }

    [Fact]
    public void EverySectionGoesWhenTheSessionEnds()
    {
        var (home, shop) = (Director(SectionID.Starbase_Exterior), Director(SectionID.Shop));
        Step();
        GoTo(SectionID.Starbase_Exterior);
        GoTo(SectionID.Shop);
        // Reentry unloads even home, which the memory warning spares.
        GoTo(SectionID.Reentry);

        Assert.Equal((State.NotLoaded, State.NotLoaded), (home.MyState, shop.MyState));
    }

    sealed class PlainDirector : SectionDirectorBase;
}
