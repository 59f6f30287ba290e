using System;

namespace Halvane.Canvas;

/// <summary>Draws what messages bring as a layout of their own.</summary>
public class CanvasPackage(HalvaneSdkPackage halvaneSdkPackage) : GenericSdkPackageSetup(halvaneSdkPackage)
{
    public const string Version = "1.0.0";
    public const string Package = "com.halvane.sdk.canvas";
    public const string ShortName = "canvas";
    public const string ScreenCategory = "CanvasPackage";

    public static readonly HalvaneSdkPackage PackageInfo = new(40, Package, ShortName, Version);

    /// <summary>The newest layouts that this version understands.</summary>
    static readonly Version SchemaVersion = new(1, 0, 0);

    /// <summary>Null until the SDK has started, as the others.</summary>
    public static ISchemaParserApi? SchemaParserApi { get; private set; }
    public static ISchemaRenderApi? SchemaRenderApi { get; private set; }
    public static IInternalSchemaRenderApi? InternalSchemaRenderApi { get; private set; }

    [BeforeFirstScene(1)]
    public static void Register() => HalvaneSdkPackageSetupRepository.RegisterPackage(new CanvasPackage(PackageInfo));

    public override void Init()
    {
        var background = HalvaneServiceFactory.GetService<IBackgroundWork>();
        var parser = new SchemaParserService(background, HalvaneServiceFactory.GetService<ErrorReporterManager>(), SchemaVersion);
        var render = new SchemaRenderService(new CanvasRender(), background, AnalyticsPackage.AnalyticsEventApi);
        SchemaParserApi = new SchemaParserApi(parser);
        SchemaRenderApi = new SchemaRenderApi(render, new Orchestrator(render, AssetsPackage.AssetsApi!));
        InternalSchemaRenderApi = new InternalSchemaRenderApi(AnalyticsPackage.AnalyticsEventApi);
    }
}
