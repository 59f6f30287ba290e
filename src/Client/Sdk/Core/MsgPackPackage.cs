namespace Halvane;

/// <summary>Makes <see cref="MsgPackSerializer"/> ready beside the frames: whoever used it first would hold one up for long.</summary>
public class MsgPackPackage() : GenericSdkPackageSetup(PackageInfo)
{
    public static readonly HalvaneSdkPackage PackageInfo = new(140, "com.halvane.sdk.msgpack", "msgpack", "1.1.0");

    [BeforeFirstScene(1)]
    public static void Register() => HalvaneSdkPackageSetupRepository.RegisterPackage(new MsgPackPackage());

    public override void Init() => Activity.RunUnseen("the packed form of messages", static () =>
    {
        MsgPackSerializer.Prepare<Response>();
        MsgPackSerializer.Prepare<RegisterResponse>();
    });
}
