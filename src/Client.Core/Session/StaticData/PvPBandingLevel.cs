using Vantro.OrvexServer.Services;

namespace Vantro.OrvexServer.Models;

public partial class PvPBandingLevel : IPVPBand;
