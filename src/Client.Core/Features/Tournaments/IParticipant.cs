namespace Vantro.OrvexPlatform.Models;

/// <summary>A row of a ranking.</summary>
public interface IParticipant
{
    /// <summary>Empty until the profile has come. Somebody else has written it: show it without markup.</summary>
    string Name { get; }

    /// <inheritdoc cref="Name"/>
    string AllianceTag { get; }

    /// <summary>Avatar or emblem.</summary>
    long Icon { get; }
    string Id { get; }
    float Score { get; }
    double ScoreDouble { get; }

    /// <summary>How much the score changed last.</summary>
    double ScoreDelta { get; set; }
    string ScoreToString { get; }
    int Rank { get; set; }

    /// <summary>1 for the first; 0 for whoever isn't on the list.</summary>
    int Position { get; set; }

    /// <summary>Places won since the last list.</summary>
    int Delta { get; set; }
    bool IsLocal { get; }
    bool IsAllied { get; }
    UserProfile? UserProfile { get; }
    AllianceProfile? AllianceProfile { get; set; }
}
