using System.Numerics;

namespace Halvane;

/// <summary>Keeps pictures that the publisher's messages show.</summary>
public class AssetsPackage() : GenericSdkPackageSetup(PackageInfo)
{
    public const string Version = "1.0.0";
    public const string Package = "com.halvane.sdk.assets";
    public const string ShortName = "assets";

    const float PixelsPerUnit = 100;

    static readonly string Folder = PathExtensions.Combine("Jorumi", "Assets", "Files");

    public static readonly HalvaneSdkPackage PackageInfo = new(30, Package, ShortName, Version);

    /// <summary>Null until the SDK has started.</summary>
    public static IAssetsApi? AssetsApi { get; private set; }

    [BeforeFirstScene(1)]
    public static void Register() => HalvaneSdkPackageSetupRepository.RegisterPackage(new AssetsPackage());

    /// <summary>The settings of this very start come too late for the retries: these keep their defaults until the next one.</summary>
    public override void Init()
    {
        RemoteConfigProcessors.AddRemoteConfigProcessor(new AssetsRemoteConfig());
        var background = HalvaneServiceFactory.GetService<IBackgroundWork>();
        var downloader = new AssetDownloaderHandler(
            HalvaneServiceFactory.GetService<IRetryEngineBuilder>(), HalvaneServiceFactory.GetService<IHalvaneWebRequestFactory>(),
            HalvaneServiceFactory.GetService<IRandomGenerator>(), background);
        var repository = new AssetFileRepository(Folder, HalvaneServiceFactory.GetService<ErrorReporterManager>());
        AssetsApi = new AssetsApi(new AssetRepositoryService(repository, downloader, background), new SpriteImporter(new Vector2(0.5f), PixelsPerUnit));
    }
}
