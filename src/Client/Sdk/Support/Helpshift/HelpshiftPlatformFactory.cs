namespace Halvane;

/// <summary>Takes the provider's own screens where its library is, and else the player's browser.</summary>
public class HelpshiftPlatformFactory(IHelpshiftConfig config, ICustomerSupportAnalytics analytics, HelpshiftEventService eventService)
{
    public IHelpshiftPlatformIntegration GetIntegration() => HalvaneServiceFactory.GetServiceIfExists<IHelpshiftSdk>() is { } library
        ? new HelpshiftAndroidIntegration(config, eventService, library)
        : new HelpshiftBrowserIntegration(config, analytics);
}
