/*
 * Maps the "alliance_container" key to a model by deserialising the whole input as station ids,
 * each with its list of texts.
 */
using System.Collections.Generic;

namespace Vantro.OrvexServer.Parsers;

public sealed class AllianceContainerParser : BaseModelParser
{
    public AllianceContainerParser(IDateTimeFactory dateTimeFactory) : base(dateTimeFactory)
    {
    }

    public override string Key => "alliance_container";

    public override GSModel Parse(IParsable input) => new AllianceContainer { AllianceStarbases = input.ToObject<Dictionary<long, List<string>>>() };
}
