using System.Globalization;

namespace Pebblewick.Engine.Desktop;

/// <summary>Keeps the last log lines and writes them down with what ended the game.</summary>
sealed class CrashLog(string folder)
{
    const int Lines = 200;

    readonly Queue<string> m_lines = [];

    public void Add(string line)
    {
        lock (m_lines)
        {
            if (m_lines.Count == Lines)
                m_lines.Dequeue();
            m_lines.Enqueue(line);
        }
    }

    /// <summary>Answers where, in a sentence for the player.</summary>
    public string Write(Exception error)
    {
        string file = Path.Combine(folder, $"crash {DateTime.Now.ToString("yyyy-MM-dd HH-mm-ss", CultureInfo.InvariantCulture)}.log");
        try
        {
            Directory.CreateDirectory(folder);
            lock (m_lines)
                File.WriteAllLines(file, [error.ToString(), "", "Before:", .. m_lines]);
            return $"What happened is written in {file}";
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            return $"What happened can't be written down: {fault.Message}";   // a full disk may well be the cause
        }
    }
}
