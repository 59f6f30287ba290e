namespace Vantro.Client.UI;

/// <summary>Keeps hashes of its own texts, which must be made anew when those were set from outside.</summary>
public interface IHashable
{
    void UpdateHashes();
}
