namespace Vantro.Client.DeepLinking;

/// <summary>What a link carries to the place that it leads to.</summary>
public enum ParameterType
{
    None = 0,
    String = 1,
    Long = 2
}
