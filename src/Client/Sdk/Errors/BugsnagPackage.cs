/*
 * Decides at Init whether this device reports errors, and if so makes a BugsnagReporter the
 * default of the ErrorReporterManager. Register has to run first: it creates the instance and
 * registers the remote config processor, whose static percentage Init then reads.
 */
namespace Halvane;

/// <summary>Reports errors from a share of all devices, which the publisher sets.</summary>
public class BugsnagPackage() : GenericSdkPackageSetup(PackageInfo)
{
    public const string Version = "5.4.2-1.2.3";
    public const string Package = "com.halvane.sdk.bugsnag";
    public const string ShortName = "bugsnag";

    public static readonly HalvaneSdkPackage PackageInfo = new(80, Package, ShortName, Version);

    public static BugsnagPackage? Instance { get; private set; }

    /// <summary>Null while this device doesn't report.</summary>
    public BugsnagReporter? Reporter { get; private set; }

    [BeforeFirstScene(1)]
    public static void Register()
    {
        Instance = new BugsnagPackage();
        HalvaneSdkPackageSetupRepository.RegisterPackage(Instance);
        RemoteConfigProcessors.AddRemoteConfigProcessor(new BugsnagRemoteConfig(BugsnagConfig.GetConfig(false)));
    }

    public override void Init()
    {
        // Stopped before the decision, so that a device which is no longer chosen doesn't leave
        // the library running.
        Bugsnag.Stop();
        Reporter = null;
        if (!new FeatureFlag().ShouldEnableFeature("Bugsnag", BugsnagRemoteConfig.BugsnagReportPercentage, false) || NativeInfo.IsEmulator())
            return;

        Reporter = new BugsnagReporter();
        // Adding it runs the reporter's Init at once, so the values in BugsnagRemoteConfig must be
        // loaded by now.
        HalvanePlatform.Instance.ErrorReporterManager.AddErrorReporter("bugsnag", Reporter, true);
    }
}
