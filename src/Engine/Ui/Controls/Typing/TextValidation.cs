namespace Vantro.Engine.Ui;

/// <summary>The characters that a text field lets in.</summary>
public enum TextValidation
{
    None,
    Digit,

    /// <summary>Digits after at most one minus sign.</summary>
    Integer,

    /// <summary>Like a whole number, with at most one decimal point.</summary>
    Decimal,
    Alphanumeric,

    /// <summary>Letters, with single spaces, hyphens and apostrophes between them; each word starts with a capital.</summary>
    Name,
    Email,
}
