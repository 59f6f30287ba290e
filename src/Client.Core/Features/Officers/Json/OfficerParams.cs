namespace Vantro.OrvexServer.Models
{
    public class OfficerParams
    {
    }
}
