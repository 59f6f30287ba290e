/*
 * Adds a diplomacy status to the profile, Neutral for every alliance.
 */
using Vantro.Client.Core;

namespace Vantro.OrvexServer.Models;

public partial class AllianceProfile
{
    [NotBuilt] public AllianceDiplomacyStatus DiplomacyStatus => AllianceDiplomacyStatus.Neutral;
}
