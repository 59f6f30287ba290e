namespace Orvex.Build.Readers;

/// <summary>Turns the value of one root key of a reply into a model, whole or as one of its members.</summary>
sealed record ParserType(string Namespace, string Name, string Key, string ModelName, string? MemberName, bool ByConstructor, Location Location)
{
    public RecordType Model { get; set; } = null!;
    public Member? Member { get; set; }

    /// <summary>Parsers live beside the models: Some.Models, Some.Parsers.</summary>
    public string ParserNamespace => Namespace[..Namespace.LastIndexOf('.')] + ".Parsers";
}
