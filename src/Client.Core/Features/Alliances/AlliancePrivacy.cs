namespace Vantro.OrvexServer.Models;

/// <summary>Who can join an alliance: everybody, or only those who were invited.</summary>
public enum AlliancePrivacy
{
    Public, Private, Max
}
