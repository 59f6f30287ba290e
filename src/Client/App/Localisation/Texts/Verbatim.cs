namespace Vantro.Client.Localization;

/// <summary>What somebody has written, as it goes into a text. A plain string that reads as a number is shown as one: a message "2500" would become "2,500".</summary>
public sealed record Verbatim(string Words)
{
    public override string ToString() => Words;
}
