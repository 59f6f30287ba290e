namespace Halvane;

/// <summary>The SDK's package for a phone's games service. It does nothing but tell that it is part of the game.</summary>
public class GPGSPackage() : GenericSdkPackageSetup(PackageInfo)
{
    public static readonly HalvaneSdkPackage PackageInfo = new(140, "com.halvane.sdk.gpgs", "gpgs", "0.10.10-2.2.0");

    [BeforeFirstScene(1)]
    public static void Register() => HalvaneSdkPackageSetupRepository.RegisterPackage(new GPGSPackage());

    public override void Init()
    {
    }
}
