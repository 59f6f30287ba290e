namespace Vantro.Client.DeepLinking;

/// <summary>A link to follow in place of a section change.</summary>
public class DeepLinkContext
{
    public BaseDeepLink? DeepLink;
    public object? Parameter;
}
