namespace Vantro.OrvexPlatform.Content;

/// <summary>An offer, as lists of offers see it.</summary>
public interface IBundle
{
    uint Priority { get; }
}
