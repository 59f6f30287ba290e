namespace Vantro.Orvex.Navigation;

public enum SteerForTangentDirection
{
    Right = 0,
    Left = 1
}
