/*
 * Turns what comes under the key "rtc_data" into a RealtimeData model, the one that
 * RealtimeService listens for.
 */
namespace Vantro.OrvexServer.Parsers;

public sealed class RealtimeDataParser : BaseModelParser
{
    public RealtimeDataParser(IDateTimeFactory dateTimeFactory) : base(dateTimeFactory)
    {
    }

    public override string Key => "rtc_data";

    public override GSModel? Parse(IParsable input) => input.ToObject<RealtimeData>();
}
