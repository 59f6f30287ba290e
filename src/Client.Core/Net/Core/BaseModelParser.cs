namespace Vantro.Networking.Core;

/// <summary>Reads the value of one root key. One parser serves several replies at a time, so it keeps nothing between calls.</summary>
public abstract class BaseModelParser : GSParser<GSModel>
{
    protected readonly IDateTimeFactory DateTimeFactory;

    protected BaseModelParser(IDateTimeFactory dateTimeFactory) => DateTimeFactory = dateTimeFactory;

    public abstract string? Key { get; }

    public virtual bool ParseFromRoot => false;

    public abstract GSModel? Parse(IParsable input);
}
