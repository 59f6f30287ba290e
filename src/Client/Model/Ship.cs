/*
 * Keeps one XP configuration that all ships share, being static.
 */
namespace Vantro.OrvexServer.Models;

public partial class Ship
{
    public static ShipXpConfig XpConfig { get; set; }
}
