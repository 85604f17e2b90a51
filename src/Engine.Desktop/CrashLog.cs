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

    /// <summary>Answers the file.</summary>
    public string Write(Exception error)
    {
        Directory.CreateDirectory(folder);
        string file = Path.Combine(folder, $"crash {DateTime.Now.ToString("yyyy-MM-dd HH-mm-ss", CultureInfo.InvariantCulture)}.log");
        lock (m_lines)
            File.WriteAllLines(file, [error.ToString(), "", "Before:", .. m_lines]);
        return file;
    }
}
