-- Runs small chunks and compares what they return, as text, with what is expected.
local report = {}

local function show(ok, ...)
  local texts = {}
  for i = 1, select("#", ...) do
    texts[i] = tostring((select(i, ...)))
  end
  return (ok and "" or "error: ") .. table.concat(texts, " ")
end

function check(source, expected)
  local chunk, message = loadstring(source, "=test")
  local got = chunk and show(pcall(chunk)) or "SYNTAX " .. message
  if got ~= expected then
    report[#report + 1] = source .. "\n  gives    " .. got .. "\n  and not  " .. expected
  end
end

function failures()
  return table.concat(report, "\n")
end
