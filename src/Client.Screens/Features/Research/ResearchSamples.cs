namespace Vantro.Orvex.Research;

public class ResearchLandingPageViewControllerSample : ScreenSample
{
    public override object Make() => Hub.ResearchManager.ResearchContext;
}

public class ResearchViewControllerSample : ScreenSample
{
    public override object Make()
    {
        var research = Hub.ResearchManager;
        var context = research.ResearchContext;
        context.SelectedTree = research.GetDefaultResearchTreeForType(ResearchTreeType.Standard);
        return context;
    }
}

public class ResearchPopupViewControllerSample : ScreenSample
{
    public override object Make()
    {
        var research = Hub.ResearchManager;
        var context = research.ResearchContext;
        context.SelectedProject = research.GetResearchProject(1);
        return context;
    }
}
