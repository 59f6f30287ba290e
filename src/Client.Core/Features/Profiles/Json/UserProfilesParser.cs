/*
 * Turns the JSON under "user_profiles" into a UserProfiles model; input that converts to null
 * gives an empty one, as the setter of Profiles needs a dictionary.
 */
using System.Collections.Generic;

namespace Vantro.OrvexServer.Parsers;

public sealed class UserProfilesParser : BaseModelParser
{
    public UserProfilesParser(IDateTimeFactory dateTimeFactory) : base(dateTimeFactory)
    {
    }

    public override string Key => "user_profiles";

    public override GSModel Parse(IParsable input) => new UserProfiles { Profiles = input.ToObject<Dictionary<string, UserProfileJSON>>() ?? [] };
}
