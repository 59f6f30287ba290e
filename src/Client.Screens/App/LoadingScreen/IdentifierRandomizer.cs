namespace Vantro.Orvex.LoadingScreen;

/// <summary>Shows another of several texts each time. Their ids differ by a number from 0 up.</summary>
public class IdentifierRandomizer : Behaviour
{
    [Stored] TextLocalizer _target;

    /// <summary>How many there are.</summary>
    [Stored] int _maxIdentifier;

    protected override void OnEnabled() => _target.SetIdentifierParams(Chance.Source.Next(_maxIdentifier));
}
