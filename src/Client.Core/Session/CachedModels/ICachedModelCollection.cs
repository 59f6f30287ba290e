namespace Vantro.OrvexServer.Models;

public interface ICachedModelCollection
{
    /// <summary>Called when the model has its bytes.</summary>
    void InitCollection();
}
