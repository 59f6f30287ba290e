namespace Vantro.OrvexServer.Models;

public partial class PlayerShield
{
    public override string ToString() =>
        $"ID: {ID}, Target: {Target}, ResourceID: {PeaceShieldResourceId}, Start: {ShieldStart}, End {ExpiryTime}";
}
