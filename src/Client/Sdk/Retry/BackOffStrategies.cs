namespace Halvane;

public enum BackOffStrategies
{
    Exponential, Fixed, Polinomial, Linear
}
