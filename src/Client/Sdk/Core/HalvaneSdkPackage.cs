namespace Halvane;

/// <summary>One package of the SDK. Its short name says which.</summary>
public class HalvaneSdkPackage(int priority, string bundle, string shortName, string version)
{
    /// <summary>Smaller ones are set up first.</summary>
    public int Priority => priority;

    public string Bundle => bundle;
    public string ShortName => shortName;
    public string Version => version;

    public override string ToString() => shortName;
    public override bool Equals(object? obj) => obj is HalvaneSdkPackage other && other.ShortName == shortName;
    public override int GetHashCode() => shortName.GetHashCode();
}
