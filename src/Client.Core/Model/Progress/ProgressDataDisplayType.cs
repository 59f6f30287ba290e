namespace Vantro.OrvexServer.Models;

public enum ProgressDataDisplayType
{
    Default = 0, Percentage = 1, Value = 2, XofYValue = 3
}
