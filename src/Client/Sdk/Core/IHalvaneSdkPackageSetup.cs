namespace Halvane;

public interface IHalvaneSdkPackageSetup
{
    void Init();

    /// <summary>All packages have had their <see cref="Init"/>.</summary>
    void AfterInit();

    HalvaneSdkPackage GetPackage();
}
