namespace Halvane;

public abstract class GenericSdkPackageSetup(HalvaneSdkPackage halvaneSdkPackage) : IHalvaneSdkPackageSetup
{
    public virtual void AfterInit()
    {
    }

    public abstract void Init();

    public HalvaneSdkPackage GetPackage() => halvaneSdkPackage;
}
