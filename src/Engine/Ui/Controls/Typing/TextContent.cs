namespace Vantro.Engine.Ui;

/// <summary>What a text field takes. Each kind but <see cref="Custom"/> sets its validation and the way it looks.</summary>
public enum TextContent
{
    Plain,
    Integer,
    Decimal,
    Alphanumeric,
    Name,
    Email,
    Password,
    Pin,
    Custom,
}
