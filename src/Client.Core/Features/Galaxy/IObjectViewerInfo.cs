namespace Vantro.OrvexServer.Models;

/// <summary>What the object viewer can name.</summary>
public interface IObjectViewerInfo
{
    long? TranslationId { get; }
}
