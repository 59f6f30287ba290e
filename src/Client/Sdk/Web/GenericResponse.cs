namespace Halvane;

/// <summary>What came of a request: a result, or what went wrong and whether it is worth another try.</summary>
public class GenericResponse<T>
{
    public GenericResponse(T result) => Result = result;

    public GenericResponse(bool hasError, bool isRetrayable, string? error) => (HasError, IsRetrayable, Error) = (hasError, isRetrayable, error);

    public bool HasError { get; }
    public bool IsRetrayable { get; }
    public string? Error { get; }
    public T? Result { get; }
}
