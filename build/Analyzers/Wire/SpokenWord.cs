namespace Orvex.Build.Analyzers;

internal enum Speech
{
    /// <summary>A path of a request.</summary>
    Asks,

    /// <summary>A path in the list of all that there are; only those whose name is used somewhere are asked for.</summary>
    CouldAsk,
    UsesName,
    Answers,
    SendsMember,
    ReadsMember,
    SendsRecord,
    ReadsRecord,
}

/// <summary>What one side says to the other, and where it is written.</summary>
/// <param name="name">Of the constant that holds it.</param>
/// <param name="remark">The rest of the line.</param>
internal sealed class SpokenWord(Speech speech, string text, string name, string remark, string file, int start, int line, int column)
{
    public Speech Speech => speech;

    public string Text => text;

    public string Name => name;

    public string Remark => remark;

    public string File => file;

    public int Start => start;

    public int Line => line;

    public int Column => column;
}
