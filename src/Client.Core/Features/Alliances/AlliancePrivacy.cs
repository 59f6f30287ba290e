namespace Vantro.OrvexServer.Models;

/// <summary>Who can join an alliance: everybody, or who was invited.</summary>
public enum AlliancePrivacy
{
    Public, Private, Max
}
