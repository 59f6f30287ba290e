namespace Halvane.RuleEngine;

/// <summary>Only tells that the game has rules: whoever needs them makes a <see cref="PredicateService"/>.</summary>
public class RuleEnginePackage(HalvaneSdkPackage halvaneSdkPackage) : GenericSdkPackageSetup(halvaneSdkPackage)
{
    public const string Version = "1.1.0";
    public const string Package = "com.halvane.sdk.ruleengine";
    public const string ShortName = "ruleengine";

    public static readonly HalvaneSdkPackage PackageInfo = new(140, Package, ShortName, Version);

    [BeforeFirstScene(1)]
    public static void Load() => HalvaneSdkPackageSetupRepository.RegisterPackage(new RuleEnginePackage(PackageInfo));

    public override void Init()
    {
    }
}
