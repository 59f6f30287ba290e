namespace Halvane.FrequencyCapping;

/// <summary>Only tells that the game has caps: whoever needs them makes a <see cref="FrequencyService"/>.</summary>
public class FrequencyCappingPackage(HalvaneSdkPackage halvaneSdkPackage) : GenericSdkPackageSetup(halvaneSdkPackage)
{
    public const string Version = "1.1.0";
    public const string Package = "com.halvane.sdk.frequencycapping";
    public const string ShortName = "frequencycapping";

    public static readonly HalvaneSdkPackage PackageInfo = new(90, Package, ShortName, Version);

    [BeforeFirstScene(1)]
    public static void Load() => HalvaneSdkPackageSetupRepository.RegisterPackage(new FrequencyCappingPackage(PackageInfo));

    public override void Init()
    {
    }
}
