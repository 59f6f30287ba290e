namespace Vantro.Orvex.Login;

/// <summary>Where the terms and the privacy policy can be read.</summary>
public record GDPRData(string ToSURL, string PPURL);
