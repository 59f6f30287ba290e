using Vantro.Engine;

namespace Halvane;

/// <summary>Only says that it is there; <see cref="MsgPackSerializer"/> needs no start.</summary>
public class MsgPackPackage() : GenericSdkPackageSetup(PackageInfo)
{
    public static readonly HalvaneSdkPackage PackageInfo = new(140, "com.halvane.sdk.msgpack", "msgpack", "1.1.0");

    [BeforeFirstScene(1)]
    public static void Register() => HalvaneSdkPackageSetupRepository.RegisterPackage(new MsgPackPackage());

    public override void Init()
    {
    }
}
