using Newtonsoft.Json;

namespace Halvane.Identity;

public class GenericResponse
{
    /// <summary>The service said yes. It never comes with the reply itself.</summary>
    [JsonIgnore] public bool Success { get; set; }
}

public class JwtResponse : GenericResponse
{
    [JsonProperty("scope")] public string? Scope { get; set; }
    [JsonProperty("access_token")] public string? AccessToken { get; set; }
    [JsonProperty("id_token")] public string? IdToken { get; set; }
    [JsonProperty("token_type")] public string? TokenType { get; set; }
    [JsonProperty("expires_in")] public long ExpiresIn { get; set; }
    [JsonProperty("refresh_token")] public string? RefreshToken { get; set; }
}

/// <summary>Whether a person signs in with a second proof.</summary>
public class MfaStatusResponse : GenericResponse
{
    [JsonProperty("provider")] public string? Provider { get; set; }
    [JsonProperty("userId")] public string? UserId { get; set; }
    [JsonProperty("mfa")] public bool Mfa { get; set; }
}
