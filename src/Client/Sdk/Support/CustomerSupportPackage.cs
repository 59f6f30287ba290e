/*
 * Registers customer support as an SDK package and, in Init, connects the game with whichever
 * provider has been registered. The provider found there is shared by the public API and the
 * service behaviour that drives it. Where none is registered, stubs take its place, so callers
 * needn't check for one after Init.
 */
using System;

namespace Halvane;

/// <summary>The game's way to whoever helps its players.</summary>
public class CustomerSupportPackage() : GenericSdkPackageSetup(PackageInfo)
{
    public const string Version = "1.0.0";
    public const string Package = "com.jorumi.sdk.customersupport";
    public const string ShortName = "customersupport";

    public static readonly HalvaneSdkPackage PackageInfo = new(150, Package, ShortName, Version);

    /// <summary>Null until the SDK has started, as the other one.</summary>
    public static ICustomerSupportApi? CustomerSupportApi { get; private set; }
    public static ICustomerSupportAnalytics? CustomerSupportAnalytics { get; private set; }

    [BeforeFirstScene(1)]
    public static void Register() => HalvaneSdkPackageSetupRepository.RegisterPackage(new CustomerSupportPackage());

    public override void Init()
    {
        // Looked up once: a provider registered after this point isn't noticed.
        var provider = Find<ICustomerSupportService>(static () => new StubCustomerSupportService());
        CustomerSupportApi = new CustomerSupportApi(provider);
        CustomerSupportAnalytics = Find<ICustomerSupportAnalytics>(static () => new GenericCustomerSupportAnalytics());
        // The notification API may be null here, and the behaviour copes with that.
        ServiceBehaviourRegister.Add(new CustomerSupportServiceBehaviour(
            HalvaneServiceFactory.GetService<IEngineFacade>(), NotificationPackage.NotificationApi, provider, HalvaneServiceFactory.GetService<IUserIdProvider>()));
    }

    static T Find<T>(Func<T> stub) where T : class
    {
        if (HalvaneServiceFactory.GetServiceIfExists<T>() is { } registered)
            return registered;

        // Init calls this for the service and for the analytics, so a game with neither logs it
        // twice.
        ZRLogger.LogError("[CustomerSupport] No provider found for Customer Support.");
        return stub();
    }
}
