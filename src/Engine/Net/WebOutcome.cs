namespace Pebblewick.Engine;

public enum WebOutcome
{
    /// <summary>Not sent, or no answer yet.</summary>
    InProgress,

    Success,

    /// <summary>No answer came.</summary>
    ConnectionError,

    /// <summary>The answer has a status of 400 or above.</summary>
    ProtocolError,

    /// <summary>The answer is not of the form that was asked for. Set by whoever reads it.</summary>
    DataError,
}
