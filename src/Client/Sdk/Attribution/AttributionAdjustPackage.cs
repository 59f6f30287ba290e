namespace Halvane;

public class AttributionAdjustPackage() : GenericSdkPackageSetup(PackageInfo)
{
    public static readonly HalvaneSdkPackage PackageInfo = new(110, "com.halvane.sdk.attribution.adjust", "attributionadjust", "4.32.1-1.0.0");

    [BeforeFirstScene(1)]
    public static void Register()
    {
        HalvaneSdkPackageSetupRepository.RegisterPackage(new AttributionAdjustPackage());
        AttributionInternalApiRepository.Forget();
        AttributionInternalApiRepository.RegisterInternalApi(static () => new AdjustAttributionApi(new AdjustAttributionConfig()));
    }

    public override void Init()
    {
    }
}
