using System.Collections.Generic;
using Vantro.Networking.Core;
using Vantro.OrvexServer.Models;

namespace Vantro.OrvexServer.Parsers
{
    public sealed class AllianceContainerParser : BaseModelParser
    {
        public AllianceContainerParser(IDateTimeFactory dateTimeFactory) : base(dateTimeFactory)
        {
        }

        public override string Key => "alliance_container";

        public override GSModel Parse(IParsable input) => new AllianceContainer { AllianceStarbases = input.ToObject<Dictionary<long, List<string>>>() };
    }
}
