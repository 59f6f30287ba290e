namespace Vantro.Networking.Core;

public interface GSParser<T>
{
    /// <summary>The root key of a reply that the parser reads.</summary>
    string? Key { get; }

    /// <summary>The parser reads the whole root object, not only the value under its key.</summary>
    bool ParseFromRoot { get; }

    T? Parse(IParsable input);
}
