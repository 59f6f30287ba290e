namespace Vantro.OrvexServer.Parsers;

public sealed class ParentSystemParser : BaseModelParser
{
    public ParentSystemParser(IDateTimeFactory dateTimeFactory) : base(dateTimeFactory)
    {
    }

    public override string Key => "parent_system";

    public override GSModel Parse(IParsable input) => new ParentSystem
    {
        ParentSystemID = input is FullJsonIncrementalParsable stream ? stream.Tokenizer.Next(false).FixedNumberValue : input.ToObject<long>(),
    };
}
