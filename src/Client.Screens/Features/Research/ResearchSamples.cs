using Vantro.Client.Core;
using Vantro.Client.UI;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Research;

public class ResearchLandingPageViewControllerSample : ScreenSample
{
    public override object Make() => Hub.ResearchManager.ResearchContext;
}

public class ResearchViewControllerSample : ScreenSample
{
    public override object Make()
    {
        var context = Hub.ResearchManager.ResearchContext;
        context.SelectedTree = Hub.ResearchManager.GetDefaultResearchTreeForType(ResearchTreeType.Standard);
        return context;
    }
}

public class ResearchPopupViewControllerSample : ScreenSample
{
    public override object Make()
    {
        var context = Hub.ResearchManager.ResearchContext;
        context.SelectedProject = Hub.ResearchManager.GetResearchProject(1);
        return context;
    }
}
