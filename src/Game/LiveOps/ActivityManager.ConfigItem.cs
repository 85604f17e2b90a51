using System.Globalization;

namespace Pebblewick;

partial class ActivityManager
{
    /// <summary>An event of the schedule, with the time in which it runs, ran or will run again.</summary>
    public sealed class ConfigItem
    {
        readonly GenData.ActivityConfig m_config;
        readonly int m_groupSize;
        bool m_isActive;
        DateTime m_startDate, m_endDate;

        /// <param name="groupSize">How many events take turns with it; 0 for one that stands alone.</param>
        /// <exception cref="ArgumentException">There is no such date.</exception>
        public ConfigItem(GenData.ActivityConfig config, int groupSize)
        {
            (m_config, m_groupSize) = (config, groupSize);
            DetectActive();
        }

        /// <summary>
        /// The time by which the event comes and goes. On a calendar that goes back with the clock, the event of a year later would last until
        /// then.
        /// </summary>
        DateTime m_timeNow => m_config.byServerDate ? GameApp.ProtectUTCTime : GameApp.CalendarTime;

        public bool IsActive() => m_isActive;
        public DateTime GetStartDate() => m_startDate;

        /// <summary>0 for one that is always open.</summary>
        public TimeSpan GetLength() => m_endDate - m_startDate;

        public DateTime GetEndDate()
        {
            CheckDeactive();
            return m_endDate;
        }

        public TimeSpan GetTimeSpan() => m_config.byServerDate ? m_endDate - GameApp.ProtectUTCTime : GameApp.TimeUntil(m_endDate);
        public string GetCountdownStr() => GetTimeSpan().GetCountdownStr();
        public DayOfWeek GetOpenDayOfWeek() => m_startDate.DayOfWeek;

        /// <summary>Finds the time in which it runs now, or ran last.</summary>
        public void DetectActive()
        {
            DateTime now = m_timeNow;
            (m_isActive, m_startDate, m_endDate) = (false, now, now);
            if (m_config.openDate.Split('.') is not [var year, var month, var day])
            {
                m_isActive = true;
                return;
            }
            DateTime open = new(Number(year), Number(month), Number(day), m_config.openTime, 0, 0);
            if (open > now)
                return;
            int cycle = m_config.interval == 0 ? 0 : (now - open).Days / m_config.interval;
            if (m_config is { duration: 0, interval: 0 })
                m_isActive = true;
            else if (m_config.duration > m_config.interval && m_config.interval != 0)
            {
                m_isActive = true;
                GameDebug.LogError(Tag, "活动持续时长大于重复周期，请修正配置文件，活动ID：" + m_config.id);
            }
            else
            {
                m_startDate = open.AddDays(cycle * m_config.interval);
                m_endDate = m_startDate.AddDays(m_config.duration).AddHours(m_config.endTime - m_config.openTime);
                m_isActive = m_endDate > now;
            }
            if (m_isActive && m_groupSize > 0 && m_config.interval > 0)
                m_isActive = cycle % m_groupSize == m_config.group_order;

            static int Number(string text) => int.TryParse(text, CultureInfo.InvariantCulture, out int number) ? number : 0;
        }

        /// <summary>An event that has ended, or that a wrong clock had found, may begin anew. One that is closed stays so until the next start of the game.</summary>
        public void CheckDeactive()
        {
            if (m_isActive && (m_timeNow > m_endDate || m_timeNow < m_startDate))
                DetectActive();
        }
    }
}
