namespace Vantro.OrvexServer.Models;

/// <summary>Something on the map whose name the panel beside it can show.</summary>
public interface IObjectViewerInfo
{
    long? TranslationId { get; }
}
