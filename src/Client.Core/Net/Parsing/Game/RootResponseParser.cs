using System.Threading;
using ResponseRootData = Vantro.OrvexServer.Models.ResponseRootData;

namespace Vantro.OrvexServer.Parsers;

/// <summary>Reads the envelope of the game server's JSON replies.</summary>
public sealed class RootResponseParser : BaseModelParser, IncrementalParser
{
    // Replies are walked on several threads at a time, each on one from start to end.
    readonly ThreadLocal<ResponseRootData> incrementalData = new ThreadLocal<ResponseRootData>();

    public RootResponseParser(IDateTimeFactory dateTimeFactory) : base(dateTimeFactory)
    {
    }

    public override string? Key => null;

    public override GSModel? Parse(IParsable input) => input.ToObject<ResponseRootData>();

    public GSModel GetIncrementalParseModel() => incrementalData.Value = new ResponseRootData();

    public void IncrementalParse(IParsable input)
    {
        if (incrementalData.Value is { } data)
            CodeGenJSONDeserializer.ToObjectIncremental(data, ((FullJsonIncrementalParsable)input).Tokenizer);
    }
}
