namespace Vantro.OrvexServer.Models;

public partial class PvPBandingLevel : IPVPBand;
